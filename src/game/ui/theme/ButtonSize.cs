namespace Game.Ui;

/// <summary>Measures of a button; the width comes from its words unless it is placed.</summary>
public sealed record ButtonSize(float Height, float Corner, float Padding, float Text)
{
    public static readonly ButtonSize Large = new(124, 36, 48, 50), Medium = new(96, 30, 34, 40), Small = new(76, 24, 26, 34);

    /// <summary>The main call of a screen.</summary>
    public static readonly ButtonSize Main = new(156, 46, 48, 72);
}
