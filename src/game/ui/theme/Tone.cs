namespace Game.Ui;

/// <summary>The plastic of a button or plate: its face from top to foot, and the lip below it.</summary>
public sealed record Tone(string Name, Color High, Color Middle, Color Low, Color Lip)
{
    /// <summary>The one main action of a screen.</summary>
    public static readonly Tone Gold = new("gold", 0xFFF07A, 0xFFC928, 0xFF9D0A, 0xB24A00);

    /// <summary>Cash, paying, claiming, "on".</summary>
    public static readonly Tone Green = new("green", 0x6BE86E, 0x2DB84B, 0x1C9A3B, 0x0A5E27);

    /// <summary>Other actions, hold buttons.</summary>
    public static readonly Tone Blue = new("blue", 0x74CCFF, 0x2E86FF, 0x1D68E6, 0x0D3296);

    /// <summary>Gems, and nothing else.</summary>
    public static readonly Tone Pink = new("pink", 0xFF8FCB, 0xF0369A, 0xD01C80, 0x7E0A4B);

    /// <summary>Close, leave, delete, and the drop button.</summary>
    public static readonly Tone Red = new("red", 0xFF8A7A, 0xF03A4F, 0xD42440, 0x7E0A22);

    /// <summary>Tools.</summary>
    public static readonly Tone Grape = new("grape", 0xA98AFF, 0x7A4DFF, 0x5B30DE, 0x2C1480);

    /// <summary>What cannot be pressed now.</summary>
    public static readonly Tone Off = new("off", 0x9088B8, 0x776EA3, 0x6A6196, 0x3A3168);

    Tone(string name, uint high, uint middle, uint low, uint lip)
        : this(name, Color.Hex(high), Color.Hex(middle), Color.Hex(low), Color.Hex(lip))
    {
    }
}
