/*
 * Builds the arena's tabs, layout button, scrolling cards and empty notice, and arranges the
 * cards. Clicks only raise events; GamesCreatorController answers them by changing the cards and
 * calling SetLayout or Arrange. Create must have run first, since those methods use the fields
 * filled here.
 */
namespace Game.MainMenu.Arena;

public sealed partial class GamesCreatorView
{
    // From one card to the next.
    const float CardStep = 848, ColumnStep = 520, RowStep = 634;
    const int SoftEdge = 72;

    Tabs tabs = null!;
    Button otherLayout = null!;
    ScrollView scroll = null!;
    ScrollIndicator scrollIndicator = null!;
    SceneObject spinner = null!, noData = null!;
    Label whyEmpty = null!;
    CanvasGroup cards = null!;
    AlphaMaskGroup window = null!;

    public static GamesCreatorView Create(SceneObject parent)
    {
        var view = Build.Group(parent, "Games").Object.Add<GamesCreatorView>().Fill();
        view.AddTabs();
        view.otherLayout = Build.IconButton(view.Object, "i-grid", Tone.Blue).At(450, 36, 108, 104, Alignment.UpperCenter);
        // Asks for the layout that is not current; currentLayout itself changes only in SetLayout.
        view.otherLayout.Clicked += () => view.LayoutSelected?.Invoke(view.currentLayout == ArenaLayout.Grid ? ArenaLayout.Card : ArenaLayout.Grid);

        var room = Build.Group(view.Object, "Room");
        room.FillParent();
        room.OffsetMax = new(0, -166);
        view.AddCards(room.Object);
        view.spinner = Build.Spinner(room.Object, 220).At(0, 0, Alignment.MiddleCenter).Object;
        view.AddNoData(room.Object);
        return view;
    }

    void AddTabs()
    {
        // In the order of the tabs below, because the chosen index picks the code;
        // SetGamesRewardSelected relies on cash being 0 as well.
        var codes = new[] { ItemCodes.Cash, ItemCodes.Gems };
        tabs = Build.Tabs(Object, ("cash", "", Tone.Green), ("gem", "", Tone.Pink)).At(-19, 37, 782, 116, Alignment.UpperCenter);
        tabs.All[0].Text.Says(LocKeys.Arena.TabMoneyGames);
        tabs.All[1].Text.Says(LocKeys.Arena.TabGemGames);
        tabs.Changed = chosen => GamesRewardCodeSelected?.Invoke(codes[chosen]);
    }

    void AddCards(SceneObject room)
    {
        var row = Build.Box(room, Boxes.Flat(Color.Clear), "Cards").Fill().Object;
        row.Add<Mask>();
        cards = row.Add<CanvasGroup>();
        scrollIndicator = ScrollIndicator.Create(row, Build.Row(room, 0).At(0, 568, 1080, 92, Alignment.MiddleCenter));
        scroll = row.Get<ScrollView>()!;
        (scroll.Viewport, scroll.Content) = (row.Transform, Build.Group(row, "Content"));
        // Scrolling alone must renew the scale and touches of the cards, without a new Arrange.
        scroll.Changed += ShowDepth;
        window = row.Add<AlphaMaskGroup>(soft => soft.MaskImage = Build.Box(room, Boxes.SoftEnds(SoftEdge), "Window").Fill(0, -SoftEdge, 0, -SoftEdge));
    }

    void AddNoData(SceneObject room)
    {
        noData = Build.Group(room, "No games").Object;
        noData.Transform.FillParent();
        whyEmpty = Build.Empty(noData, "");
        var again = Build.Button(noData, LocalizationService.Get(LocKeys.Network.TryAgain), Tone.Blue).At(0, 330, Alignment.MiddleCenter);
        again.Says(LocKeys.Network.TryAgain);
        again.Clicked += () => TryAgainClicked?.Invoke();
    }

    /// <summary>Puts the cards in their places, when there are others or more.</summary>
    public void Arrange()
    {
        var (content, count) = (scroll.Content, activeMachines.Count);
        var isGrid = currentLayout == ArenaLayout.Grid;
        (content.AnchorMin, content.AnchorMax) = (new(0, isGrid ? 1 : 0), new(1, 1));
        content.Pivot = isGrid ? new(0.5f, 1) : new(0, 0.5f);
        // Five cards in the grid need (5 + 1) / 2 = 3 rows, so 3 * 634 + 84 = 1986 high. Three
        // large cards add 2 * 848 = 1696 to the width, the way from the first to the last.
        content.SizeDelta = isGrid ? new(0, (count + 1) / 2 * RowStep + 84) : new(Math.Max(0, count - 1) * CardStep, 0);
        foreach (var (i, card) in activeMachines.Index())
        {
            // In the grid, card 3 goes to column 1 and row 1: x = 0.5 * 520 = 260, y = 24 + 634 =
            // 658. Three large cards stand at -848, 0 and 848.
            if (isGrid)
                card.At((i % 2 - 0.5f) * ColumnStep, 24 + i / 2 * RowStep, Alignment.UpperCenter);
            else
                card.At((i - (count - 1) / 2f) * CardStep, -46, Alignment.MiddleCenter);
        }

        scrollIndicator.Initialize(isGrid ? 0 : count);
        // The count may have changed without any scrolling, and depth depends on it.
        ShowDepth(scroll.Position);
        // CreateMachine sets areNew when it fills an empty list, so a refresh that only changes or
        // appends cards plays no entrance.
        if (areNew)
            RaiseCards();
        areNew = false;
    }

    void RaiseCards()
    {
        // An entrance still running would otherwise go on changing the same alpha and position as
        // the new one.
        Tween.StopAll(cards);
        Tween.StopAll(cards.Transform);
        // Seen from the first moment, so that changing the tab leaves no gap.
        cards.Alpha = 0.4f;
        cards.FadeTo(1, 0.25f);
        cards.Transform.AnchoredPosition = new(0, -60);
        cards.Transform.MoveTo(default, 0.3f, new() { Ease = Ease.OutCubic });
    }

    /// <summary>
    /// The art shows the layout that a click leads to, not the current one: SetLayout passes
    /// "i-cards" while the grid is up.
    /// </summary>
    void ShowOtherLayout(string art)
    {
        var icon = Build.ContentOf(otherLayout).InChildren<Image>()!;
        icon.Sprite = Build.Art(art);
        icon.Color = Palette.White.WithAlpha(0.33f);
        icon.FadeTo(1, 0.2f, new() { Ease = Ease.InCubic });
    }
}
