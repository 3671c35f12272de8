namespace Game.Shop;

/// <summary>A tab for each part of the shop that there is: a tap scrolls there, and the tabs follow whoever scrolls himself.</summary>
public sealed class ShopSectionTabs : Component
{
    /// <summary>How long a tap decides, whatever passes by on the way.</summary>
    const float SuppressOnClick = 0.5f;

    static readonly (StoreItemType Kind, string Title)[] Kinds =
    [
        (StoreItemType.Offer, LocKeys.Shop.SectionOffer),
        (StoreItemType.Deposit, LocKeys.Shop.SectionDeposit),
        (StoreItemType.Booster, LocKeys.Shop.SectionBooster),
    ];

    [Inject] readonly IShopAnalytics analytics = null!;

    // How far one scrolls to each, from the first to the last.
    readonly List<(StoreItemType Kind, float Way)> sections = [];
    ScrollView scroll = null!;
    Tabs? bar;
    double suppressedUntil;

    public static ShopSectionTabs Create(SceneObject parent, ScrollView scroll)
    {
        var tabs = Build.Box(parent, Boxes.Band(), "Tabs").Object.Add<ShopSectionTabs>();
        tabs.scroll = scroll;
        scroll.Changed += _ => tabs.Follow();
        return tabs;
    }

    public void Begin()
    {
        sections.Clear();
        suppressedUntil = 0;
        bar?.Object.Destroy();
        bar = null;
        Object.IsActive = false;
    }

    public void AddSection(StoreItemType kind, float way)
    {
        kind = TabOf(kind);
        if (!sections.Exists(section => section.Kind == kind))
            sections.Add((kind, way));
    }

    public void End()
    {
        Object.IsActive = sections.Count > 0;
        if (sections.Count == 0)
            return;
        bar = Build.Tabs(Object, [.. sections.Select(section => ((string?)null, "", Tone.Gold))]).Fill(36, 82, 36, 32);
        foreach (var (i, tab) in bar.All.Index())
        {
            var kind = sections[i].Kind;
            tab.Text.Says(Kinds.First(known => known.Kind == kind).Title);
            tab.Button.Clicked += () =>
            {
                if (kind == StoreItemType.Deposit)
                    analytics.Track_ShopDepositOpen();
                JumpTo(kind);
            };
        }
    }

    public void JumpTo(StoreItemType kind)
    {
        var index = sections.FindIndex(section => section.Kind == TabOf(kind));
        if (index < 0)
            return;
        suppressedUntil = Clock.Now + SuppressOnClick;
        bar!.Choose(index);
        scroll.StopMoving();
        if (Hidden > 0)
            scroll.ScrollTo(new(0, 1 - Math.Min(1, sections[index].Way / Hidden)), SuppressOnClick);
    }

    /// <summary>Lights the tab of what stands at the top of the list.</summary>
    public void Follow()
    {
        if (bar is null || Clock.Now < suppressedUntil)
            return;
        // The last section may be too short to come to the top.
        var way = scroll.Position.Y <= 0.001f ? float.MaxValue : (1 - scroll.Position.Y) * Hidden + 5;
        bar.Choose(Math.Max(0, sections.FindLastIndex(section => section.Way <= way)));
    }

    float Hidden => scroll.Content.Rect.Height - scroll.Viewport.Rect.Height;

    static StoreItemType TabOf(StoreItemType kind) => kind is StoreItemType.Bundle or StoreItemType.ClaimableOffer ? StoreItemType.Offer : kind;
}
