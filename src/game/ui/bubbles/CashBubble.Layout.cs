/*
 * Builds the bubble with a line for each kind of cash; the labels stay empty until ShowWithText
 * fills them.
 */
namespace Game.Ui;

public sealed partial class CashBubble
{
    Label mainCash = null!, bonusCash = null!;

    public static CashBubble Create(SceneObject parent)
    {
        var bubble = BubblePaper.Add<CashBubble>(parent);
        bubble.mainCash = BubblePaper.AddAmount(bubble, "cash");
        bubble.bonusCash = BubblePaper.AddAmount(bubble, "bonus-cash");
        return bubble;
    }
}
