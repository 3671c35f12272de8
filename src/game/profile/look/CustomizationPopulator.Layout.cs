/*
 * Builds the scrolling grid, with a spinner and a message that share one spot above it.
 * ShowCategory first calls ShowWaiting, then ShowNoData when the answer is in; the other order
 * would wipe the message, since ShowWaiting always clears it.
 */
namespace Game.Profile;

public sealed partial class CustomizationPopulator
{
    /// <summary>
    /// The grid is not told this number, it follows from the width: 4 * 228 + 3 * 24 + 2 * 48 =
    /// 1080. Whoever changes a size, a gap or the padding must check it, because the tooltip's
    /// arrow relies on it.
    /// </summary>
    const int Columns = 4;

    ScrollView scroll = null!;
    SceneObject spinner = null!;
    Label noDataText = null!;

    /// <summary>Lies over everything else on the page.</summary>
    public CustomizationLockedTooltip LockedTooltip { get; set; } = null!;

    /// <param name="bottom">So much of the screen's foot is covered; the last row can be scrolled above it.</param>
    public static CustomizationPopulator Create(SceneObject parent, float top, float bottom) => Build.Group(parent, "Items").Object.Add<CustomizationPopulator>(list =>
    {
        var place = list.Object;
        var content = Build.Group(place, "Content");
        list.scroll = Build.Scroll(content).Fill(0, top);
        content.Object.Add<LayoutGroup>(grid =>
        {
            (grid.Direction, grid.CellSize, grid.Spacing) = (Direction.Grid, new(CustomizationItem.Size), new(24, 38));
            grid.Padding = new(48, 60, 48, bottom);
        });
        content.Object.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);
        list.spinner = Build.Spinner(place, 180).At(0, 260, Alignment.UpperCenter).Object;
        list.noDataText = Build.Reading(place, "", TextStyles.RowTitle.In(Palette.Lilac) with { LineHeight = 1.3f }, TextAlign.UpperCenter).At(0, 260, 800, 260, Alignment.UpperCenter);
    });

    void ShowWaiting(bool isWaiting)
    {
        spinner.IsActive = isWaiting;
        ShowNoData(null);
    }

    void ShowNoData(string? key)
    {
        noDataText.Object.IsActive = key is not null;
        if (key is not null)
            noDataText.Says(key);
    }

    /// <summary>
    /// Gives the middle of the item's column as a share of the width: index 6 is in column 2, so
    /// 2.5 / 4 = 0.625. LockedTooltip must be set before a locked item is clicked.
    /// </summary>
    void ShowLockedTooltip(CustomizationItem item) => LockedTooltip.Show(item.Transform, (items.IndexOf(item) % Columns + 0.5f) / Columns);
}
