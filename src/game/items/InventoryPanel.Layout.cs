/*
 * Builds the bag's page and switches it between rows, an empty message and a failure message.
 * Create lays out the screen and ends with Clear, so a new panel shows none of the three.
 * Afterwards Show matches the pooled rows to the items it is given, while ShowFailure and Clear
 * cover the cases without an answer. The rows list and the active flags of these objects are the
 * only record of what is on view, and HasContent reads them.
 */
namespace Game.Items;

public sealed partial class InventoryPanel
{
    const float TitleFoot = 424;

    static readonly Template<InventoryItem> template = new("InventoryItem", InventoryItem.Create);

    /// <summary>
    /// Row i shows item i of the last list passed to Show.
    /// </summary>
    readonly List<InventoryItem> rows = [];
    RectTransform list = null!;
    SceneObject preview = null!, nothing = null!, failure = null!;

    /// <summary>
    /// An empty bag counts as content too: once it has been shown, a reload runs without spinner
    /// and a failed one leaves the page as it is.
    /// </summary>
    bool HasContent => rows.Count > 0 || nothing.IsActive;

    public static InventoryPanel Create()
    {
        var panel = New<InventoryPanel>(PopupKind.Page);
        var screen = panel.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        panel.AddList(screen);
        panel.nothing = AddNothing(screen);
        panel.failure = Build.Group(screen, "Failure").Object;
        panel.failure.Transform.FillParent();
        Build.Empty(panel.failure, "").Says(LocKeys.Error.ServerUnavailable);

        // Added after the list so that it covers the rows: their scroll area starts at 424 - 40 =
        // 384, which is 40 units above the title's foot.
        Build.Box(screen, Boxes.Band(), "Title").At(0, 0, 1080, TitleFoot, Alignment.UpperCenter);
        var title = Build.Row(screen, 26).At(0, 256, 1000, 136, Alignment.UpperCenter).Object;
        Build.Picture(title, "backpack", 136);
        Build.Text(title, "", TextStyles.Title).Says(LocKeys.Inventory.Title);
        panel.MenuTopHeader = MenuTopHeader.Create(screen, canBeClosed: true);
        panel.Clear();
        return panel;
    }

    void AddList(SceneObject screen)
    {
        var column = Build.Column(Build.Group(screen, "List").Object, 34);
        (column.SizesChildren, column.Padding) = (Axes.None, new Padding(0, 90, 0, 60));
        column.Object.Add<ContentFitter>().Fits = Axes.Vertical;
        list = column.Transform;
        // Its rows go away under the title.
        Build.Scroll(list).Fill(0, TitleFoot - 40);

        var more = Build.Box(list.Object, Boxes.Slot(52), "More").Sized(InventoryItem.Width, 214);
        Build.Picture(more.Object, "mascot").At(49, 0, 132, 160, Alignment.MiddleLeft);
        Build.Text(more.Object, "", InventoryItem.TitleStyle, TextAlign.Left).Says(LocKeys.Inventory.BoostersSoonTitle).At(232, 40, 720, 56);
        Build.Reading(more.Object, "", InventoryItem.DescriptionStyle).Says(LocKeys.Inventory.BoostersSoonDescription).At(232, 108, 560, 90).HasEvenLines = true;
        preview = more.Object;
    }

    static SceneObject AddNothing(SceneObject screen)
    {
        var place = Build.Group(screen, "Nothing");
        place.FillParent();
        Build.Rope(place.Object).At(0, 400, 24, 400, Alignment.UpperCenter);
        Build.Box(place.Object, Boxes.Glow(Color.Hex(0xB38CFF, 0.56f)), "Glow").At(0, 740, 700, 700, Alignment.UpperCenter);
        Build.Picture(place.Object, "mascot-backpack").At(0, 780, 420, 580, Alignment.UpperCenter);
        Build.Text(place.Object, "", TextStyles.Black(64).Outlined()).Says(LocKeys.Inventory.BoostersSoonTitle).At(0, 1430, 900, 70, Alignment.UpperCenter);
        Build.Reading(place.Object, "", TextStyles.Reading.In(Palette.Lilac) with { Size = 42 }, TextAlign.UpperCenter).Says(LocKeys.Inventory.BoostersSoonDescription).At(0, 1534, 640, 200, Alignment.UpperCenter);
        return place.Object;
    }

    /// <summary>Rows that stay the same are left alone.</summary>
    void Show(IReadOnlyList<PlayerItemModel> items)
    {
        // Surplus rows leave from the end, so the others keep their index. With 5 rows and 3
        // items, rows 4 and then 3 go back to the pool.
        while (rows.Count > items.Count)
        {
            PoolManager.Return(rows[^1]);
            rows.RemoveAt(rows.Count - 1);
        }

        foreach (var (i, item) in items.Index())
        {
            // With 3 rows and 5 items, this adds a row at i = 3 and again at i = 4.
            if (i == rows.Count)
                rows.Add(PoolManager.InstantiatePooledObject(template, list));
            rows[i].Show(item);
        }

        // Rows just added share the preview's parent, so it has to be moved behind them again.
        preview.Transform.SetAsLastSibling();
        (list.Object.IsActive, nothing.IsActive, failure.IsActive) = (items.Count > 0, items.Count == 0, false);
    }

    /// <summary>
    /// Called only while HasContent is false, so it never lies over rows or the empty message. The
    /// next Show hides it.
    /// </summary>
    void ShowFailure() => failure.IsActive = true;

    /// <summary>
    /// Show takes an empty list for a bag that is known to be empty and turns its message on. Here
    /// nothing is known yet, so the message goes off again.
    /// </summary>
    void Clear()
    {
        Show([]);
        nothing.IsActive = false;
    }
}
