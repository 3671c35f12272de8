namespace Game.Ui;

/// <summary>A tooltip with one text.</summary>
public sealed partial class SpeechBubble : BubbleBoxItem
{
    public void ShowWithText(string text)
    {
        myText.Text = text;
        OpenBubble();
    }
}
