/*
 * Builds the road and does its geometry. Levels and the player's face lie in the scrolled content,
 * while the track, the bar and the rays stand still in the view. ShowBar joins the two, so it must
 * run after each change of scroll position, place or size. Heights are counted from the foot of
 * the road through HeightOf, where place 0 is the middle of the lowest level.
 */
namespace Game.Profile;

public sealed partial class TrophyRoadView
{
    /// <summary>From one level to the next, and below the lowest.</summary>
    const float Step = 372, Foot = 60;

    /// <summary>The bar goes on under what lies above the road.</summary>
    const float BarPlace = 144, BarAbove = 130;

    ScrollView scroll = null!;
    /// <summary>
    /// The mask filled is what grows and shrinks; the gold inside it keeps its size.
    /// </summary>
    RectTransform levels = null!, filled = null!, light = null!;
    Image gold = null!;
    ParticleSystem confetti = null!;
    SceneObject blocker = null!;

    /// <summary>The player's face, on the tip of the bar.</summary>
    public Face Here { get; private set; } = null!;

    public static TrophyRoadView Create(SceneObject parent)
    {
        var view = Build.Box(parent, Boxes.Flat(Color.Clear), "Road").Object.Add<TrophyRoadView>();
        var place = view.Object;
        var rays = Build.Rays(place, 2200, Color.Hex(0xFFC928, 0.6f));
        rays.Alpha = 0.8f;
        view.light = FromFoot(rays, 0.5f);
        var track = Build.Box(place, RoadLook.Track(), "Track").Transform;
        (track.AnchorMin, track.AnchorMax, track.OffsetMin, track.OffsetMax) = (default, new(0, 1), new(BarPlace - 32, 0), new(BarPlace + 32, BarAbove));
        // With its pivot at the foot, the mask grows upwards only.
        view.filled = FromFoot(Build.Group(place, "Filled").Object.Add<Mask>(), 0);
        view.gold = Build.Box(view.filled.Object, RoadLook.Filled(), "Gold");

        view.scroll = place.Add<ScrollView>();
        // Hangs from the top edge and takes the view's width, so Arrange sets nothing but its
        // height.
        var content = Build.Group(place, "Levels");
        (view.scroll.Viewport, view.scroll.Content) = (view.Transform, content);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        view.scroll.Changed = _ => view.ShowBar();
        view.Here = Build.Face(content.Object, "avatar-hidden", 146);
        Build.Box(view.Here.Object, Boxes.Halo(Palette.Gold), "Halo").Fill().Transform.SiblingIndex = 0;
        view.levels = Build.Group(content.Object, "Levels");
        view.levels.FillParent();
        view.confetti = Build.Confetti(place);
        // Built last, so it lies over the rest of the road; RunTo switches it on while the bar is
        // moving.
        view.blocker = Build.Box(place, Boxes.Flat(Color.Clear), "Blocker").Fill().Object;
        view.blocker.IsActive = false;
        return view;

        static RectTransform FromFoot(Component part, float pivot)
        {
            var rect = part.Transform;
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) = (default, default, new(0.5f, pivot), new(BarPlace, 0));
            return rect;
        }
    }

    protected override void OnResized()
    {
        // As tall as the bar can ever be shown, so the mask never uncovers a missing end.
        gold.At(0, 0, 48, Transform.Rect.Height + BarAbove, Alignment.LowerCenter);
        ShowBar();
    }

    void Arrange()
    {
        // Ten levels give 60 + 10 * 372 = 3780.
        scroll.Content.SizeDelta = new(0, Foot + entries.Count * Step);
        foreach (var (i, entry) in entries.Index())
            entry.At(44, Foot + i * Step, 1000, Step, Alignment.LowerLeft);
    }

    void MoveTo(float newPlace)
    {
        place = newPlace;
        // Takes off half the face's 146, so that its middle sits on the tip. At place 0 the tip is
        // at 60 + 186 = 246 and the face begins at 173.
        Here.At(BarPlace - 73, HeightOf(place) - 73, Alignment.LowerLeft);
        ShowBar();
    }

    // The bar stands still, and only its end moves with the levels.
    void ShowBar()
    {
        var (content, view) = (scroll.Content, Transform.Rect);
        // The road's foot as seen from the view's lower edge; negative once it is scrolled out
        // below. With foot at -1000 and place 3, the tip is at 1362 and the mask becomes 362 high.
        var foot = content.LocalPosition.Y + content.Rect.YMin - view.YMin;
        filled.SizeDelta = new(200, Math.Clamp(foot + HeightOf(place), 0, view.Height + BarAbove));
        // The rays stay with the last level reached: at place 3.6 they stand behind level 3.
        light.AnchoredPosition = light.AnchoredPosition with { Y = foot + HeightOf(MathF.Floor(place)) };
    }

    void ScrollTo(int index, float seconds)
    {
        var (whole, seen) = (scroll.Content.Rect.Height, Transform.Rect.Height);
        // What must be hidden above the view to bring the level into its middle. The scroll
        // position is 1 at the top and 0 at the foot. With 3780 in all, 1500 seen and index 2,
        // 2040 of 2280 are hidden, which gives about 0.11. Levels near either end are clamped, and
        // the 1 in the divisor covers a road that fits the view.
        var hiddenAbove = whole - HeightOf(index) - seen / 2;
        // RunTo may ask for the next level before the last scroll is over; two tweens would pull
        // against each other.
        Tween.StopAll(scroll);
        scroll.ScrollTo(new(0, 1 - Math.Clamp(hiddenAbove / Math.Max(whole - seen, 1), 0, 1)), seconds);
    }

    // The middle of a level, from the foot of the road.
    static float HeightOf(float place) => Foot + (place + 0.5f) * Step;
}
