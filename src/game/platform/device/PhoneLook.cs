namespace Game.Platform;

/// <summary>The phone's own plain look, so that nobody takes it for the game.</summary>
internal static class PhoneLook
{
    public const float CardWidth = 860;

    const int Margin = 48;

    // What is longer comes from a page or a server that went wrong, and nobody reads it to its end.
    const int LongestText = 10_000;

    // So that a title and the choices have room in every window. It ends in the middle of a line: one sees that the text goes on.
    const float HighestText = 880;

    public static readonly Color Card = Color.Hex(0x24272C), Row = Color.Hex(0x3A3F47), PressedRow = new(0.7f, 0.7f, 0.7f), Shade = Color.Black.WithAlpha(0.6f);

    public static readonly TextStyle
        Strip = new(FontWeight.Medium, 26, Color.Hex(0x9AA3AF)) { LetterSpacing = 0.08f },
        Title = new(FontWeight.Medium, 44, Color.White),
        Plain = new(FontWeight.Medium, 34, Color.Hex(0xE5E7EB));

    /// <summary>A layer of its own, there until it is destroyed.</summary>
    public static SceneObject Layer(string name, int order)
    {
        var layer = new SceneObject(name) { SurvivesScenes = true };
        layer.Add<Canvas>(canvas => canvas.Order = order);
        return layer;
    }

    /// <summary>Texts and rows below one another, with the device's name on top.</summary>
    public static SceneObject AddCard(SceneObject layer, params IEnumerable<(string Text, TextStyle Style)> texts)
    {
        var card = new SceneObject("Card", layer);
        card.Transform.SizeDelta = new Vector2(CardWidth, 0);
        card.Add<Image>(image => (image.Color, image.Corner) = (Card, 28));
        card.Add<LayoutGroup>(column =>
        {
            (column.Direction, column.Padding, column.Spacing) = (Direction.Vertical, new Padding(Margin, 32, Margin, Margin), new Vector2(0, 24));
            (column.SizesChildren, column.SharesRoom) = (Axes.Both, Axes.Horizontal);
        });
        card.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);
        foreach (var (text, style) in texts.Prepend((LocalizationService.Get(LocKeys.Device.Name), Strip)))
            AddText(card, text.Length > LongestText ? text[..LongestText] + "…" : text, style);
        return card;
    }

    static void AddText(SceneObject card, string text, TextStyle style)
    {
        var words = new SceneObject("Text", card).Add<Label>(label => (label.Text, label.Style, label.Wraps) = (text, style, true));
        if (words.PreferredSize(CardWidth - 2 * Margin).Y <= HighestText)
            return;
        var place = new SceneObject("Scrolling", card);
        place.Add<LayoutElement>(element => element.PreferredSize = new Vector2(-1, HighestText));
        words.Transform.SetParent(place.Transform, keepPlace: false);
        words.Object.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);
        Build.Scroll(words.Transform);
    }
}
