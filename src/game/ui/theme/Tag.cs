namespace Game.Ui;

/// <summary>A small surface, as wide as its few words and the picture before them.</summary>
public sealed class Tag : Component
{
    public Label Text { get; set; } = null!;
    public Image? Picture { get; set; }

    /// <summary>Longer words go on in the next line, and the surface grows with them.</summary>
    public void Say(string words, float widest)
    {
        (Text.Text, Text.Wraps, Text.HasEvenLines) = (words, true, true);
        var element = Text.Object.Get<LayoutElement>() ?? Text.Object.Add<LayoutElement>();
        element.PreferredSize = new(Math.Min(Text.PreferredSize().X, widest), -1);
        Object.Get<ContentFitter>()!.Fits = Axes.Both;
    }
}
