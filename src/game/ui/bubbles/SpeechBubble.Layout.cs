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
}
