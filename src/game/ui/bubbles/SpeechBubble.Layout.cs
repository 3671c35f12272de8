/*
 * Builds the bubble in two forms, each with one label that ShowWithText fills later: a line with
 * an optional picture, or wrapped text of a given width.
 */
namespace Game.Ui;

public sealed partial class SpeechBubble
{
    Label myText = null!;

    /// <summary>As wide as its words; its arrow points up.</summary>
    public static SpeechBubble Create(SceneObject parent, string? art = null)
    {
        var bubble = BubblePaper.Add<SpeechBubble>(parent);
        bubble.myText = BubblePaper.AddAmount(bubble, art);
        return bubble;
    }

    /// <summary>For sentences, which need several lines.</summary>
    public static SpeechBubble Create(SceneObject parent, float arrow, float width)
    {
        var bubble = BubblePaper.Add<SpeechBubble>(parent, arrow);
        bubble.myText = BubblePaper.AddAmount(bubble, null);
        (bubble.myText.Wraps, bubble.myText.HasEvenLines, bubble.myText.Style, bubble.myText.Align) = (true, true, TextStyles.DialogReading, TextAlign.Left);
        // Wrapped text needs a width to break its lines at, so the caller's is asked for here.
        bubble.myText.Object.Add<LayoutElement>().PreferredSize = new(width, -1);
        return bubble;
    }
}
