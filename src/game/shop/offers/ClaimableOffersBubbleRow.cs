/*
 * Keeps a swipeable row of pooled bubbles in step with the offers of the service. OnCreate
 * subscribes Rebuild and also calls it once, since offers may have been loaded before the row
 * existed. Each change then returns the old bubbles to the pool, places new ones from the left and
 * reports through Changed whether there are any.
 */
namespace Game.Shop;

/// <summary>The offers above the games, from the left; four have the middle, more can be swiped.</summary>
public sealed class ClaimableOffersBubbleRow : Component
{
    const int CenteredCount = 4;
    const float BubbleSize = 168, Gap = 64, Margin = 72, Top = 34;

    [Inject] readonly IClaimableOffersService offers = null!;

    readonly List<ClaimableOfferBubble> bubbles = [];
    ScrollView scroll = null!;

    /// <summary>Whether there are any now.</summary>
    public event Action<bool>? Changed;

    public static ClaimableOffersBubbleRow Create(SceneObject parent)
    {
        // Touches between the bubbles move the row too.
        var place = Build.Box(parent, Boxes.Flat(Color.Clear), "Offers").Object;
        var row = place.Add<ClaimableOffersBubbleRow>();
        row.scroll = place.Add<ScrollView>(scroll =>
        {
            (scroll.Viewport, scroll.Content) = (place.Transform, Build.Group(place, "Bubbles"));
            (scroll.Horizontal, scroll.Vertical) = (true, false);
        });
        var content = row.scroll.Content;
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.SizeDelta) = (Vector2.Zero, new(0, 1), new(0, 0.5f), Vector2.Zero);
        return row;
    }

    protected override void OnCreate()
    {
        offers.OnOffersChanged += Rebuild;
        Object.Destroyed.Register(() => offers.OnOffersChanged -= Rebuild);
        Rebuild();
    }

    void Rebuild()
    {
        foreach (var bubble in bubbles)
            PoolManager.Return(bubble);
        bubbles.Clear();
        var shown = offers.GetBubbleOffers();
        // There is no gap after the last bubble: four take 4 * 232 - 64 = 864.
        var width = shown.Count * (BubbleSize + Gap) - Gap;
        // In a room of 1080 four bubbles start at (1080 - 864) / 2 = 108; any other number starts
        // at the margin of 72.
        var left = shown.Count == CenteredCount ? (Transform.Rect.Width - width) / 2 : Margin;
        // The content is at least as wide as the view. Five bubbles need 72 * 2 + 1096 = 1240, and
        // what exceeds the view can be swiped.
        scroll.Content.SizeDelta = new(Math.Max(Transform.Rect.Width, left * 2 + width), 0);
        foreach (var (i, offer) in shown.Index())
        {
            var bubble = PoolManager.InstantiatePooledObject(ClaimableOfferBubble.Template, scroll.Content);
            bubble.At(left + i * (BubbleSize + Gap), Top).Bind(offer);
            bubbles.Add(bubble);
        }

        scroll.Position = Vector2.UnitY;
        Changed?.Invoke(shown.Count > 0);
    }
}
