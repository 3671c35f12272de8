namespace Game.Ui;

/// <summary>The colours of the game, by name.</summary>
public static class Palette
{
    /// <summary>Outlines, text on light, dimming and shadows. Never pure black.</summary>
    public static readonly Color Ink = Color.Hex(0x1A0B45), Shade = Color.Hex(0x0D042D);

    /// <summary>Backgrounds and panels, dark to bright.</summary>
    public static readonly Color Night = Color.Hex(0x1B0E4D), Plum = Color.Hex(0x33208A), Violet = Color.Hex(0x4A2BB5), Grape = Color.Hex(0x7A4DFF);

    /// <summary>Second-rank text on violet, and the words of tabs that are not chosen.</summary>
    public static readonly Color Lilac = Color.Hex(0xDDD4FF), Idle = Color.Hex(0xCDBFFF);

    /// <summary>Where people read or type, and the hint in an empty field.</summary>
    public static readonly Color Paper = Color.Hex(0xF6F2FF), Hint = Color.Hex(0x6B5FA0);

    public static readonly Color White = Color.White;
    public static readonly Color Gold = Color.Hex(0xFFC928), Green = Color.Hex(0x2DB84B), Blue = Color.Hex(0x2E86FF), Pink = Color.Hex(0xF0369A), Red = Color.Hex(0xF03A4F);

    /// <summary>Links and limits in a text.</summary>
    public static readonly Color Sky = Color.Hex(0xA7E7FF);

    /// <summary>Bonus amounts and the player's own name.</summary>
    public static readonly Color Sun = Color.Hex(0xFCE33A);
}
