namespace Game.Ui;

/// <summary>What the player's cash is made of.</summary>
public sealed partial class CashBubble : BubbleBoxItem
{
    public void ShowWithText(string mainCash, string bonusCash)
    {
        (this.mainCash.Text, this.bonusCash.Text) = (mainCash, bonusCash);
        OpenBubble();
    }
}
