/*
 * Builds the header on top of a marquee and hands it the parts that the rest of the class works
 * with. The two counters become buttons, and each gets a bubble placed beneath it. Clicks are
 * connected later, in OnCreate, so every field has to be filled here first.
 */
namespace Game.MainMenu;

public sealed partial class MenuTopHeader
{
    Marquee marquee = null!;
    Button cashButton = null!, chipsButton = null!;
    ProfileButton profileButton = null!;
    CashBubble cashBubble = null!;
    SpeechBubble gemBubble = null!;

    /// <param name="canBeClosed">Pages have a close button in the place of the settings.</param>
    public static MenuTopHeader Create(SceneObject parent, bool canBeClosed)
    {
        var marquee = Build.Marquee(parent);
        marquee.Close.Object.IsActive = canBeClosed;
        marquee.Settings.Object.IsActive = !canBeClosed;
        return marquee.Object.Add<MenuTopHeader>(header =>
        {
            header.marquee = marquee;
            marquee.Profile.Object.Add<AnimatedButton>();
            header.profileButton = new ProfileButton(marquee.Face, marquee.Level);
            header.cashButton = Pressable(marquee.Cash);
            header.chipsButton = Pressable(marquee.Gems);
            header.cashBubble = Below(CashBubble.Create(marquee.Object), marquee.Cash);
            header.gemBubble = Below(SpeechBubble.Create(marquee.Object, "gem"), marquee.Gems);
        });

        static Button Pressable(Counter counter)
        {
            counter.Object.Add<ButtonSound>();
            counter.Object.Add<AnimatedButton>();
            return counter.Object.Add<Button>();
        }

        // Shares the pill's anchors, so that the offset below is measured from the same point and
        // holds when the parent changes size.
        static T Below<T>(T bubble, Counter counter)
            where T : Component
        {
            var (place, pill) = (bubble.Transform, counter.Transform);
            (place.AnchorMin, place.AnchorMax) = (pill.AnchorMin, pill.AnchorMax);
            // Y grows upwards, hence the minus. A pill 80 high puts the bubble 40 + ArrowHeight +
            // 16 below the pill's own position.
            place.AnchoredPosition = pill.AnchoredPosition - new System.Numerics.Vector2(0, pill.Rect.Height / 2 + Boxes.ArrowHeight + 16);
            return bubble;
        }
    }
}
