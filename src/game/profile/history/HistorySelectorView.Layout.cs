/*
 * Builds the short history with its two tabs, and redraws it from the active tab's pages. Show
 * runs when a request starts, when pages report a change and on a resize. It reads everything anew
 * from the pagination, so it can be called at any time and in any order.
 */
namespace Game.Profile;

public sealed partial class HistorySelectorView
{
    const float TabsHeight = 106, SeeMoreHeight = 96;

    Tabs tabs = null!;
    HistoryRows rows = null!;
    SceneObject spinner = null!, noData = null!;
    Label noDataText = null!;
    Button seeMoreButton = null!;
    HistorySeeMoreView seeMoreView = null!;

    /// <summary>Takes the whole width, and shows as many rows as there is room for.</summary>
    public static HistorySelectorView Create(SceneObject parent, HistorySeeMoreView seeMoreView) => Build.Group(parent, "History").Object.Add<HistorySelectorView>(view =>
    {
        view.seeMoreView = seeMoreView;
        // The labels stay empty until OnCreate titles them by index, so there must be as many tabs
        // here as histories there.
        view.tabs = Build.Tabs(view.Object, (null, "", Tone.Grape), (null, "", Tone.Grape)).At(0, 0, 1008, TabsHeight, Alignment.UpperCenter);
        view.rows = Build.Group(view.Object, "Rows").Object.Add<HistoryRows>().Fill(0, TabsHeight + 32, 0, SeeMoreHeight + 20);
        view.spinner = Build.Spinner(view.rows.Object, 180).At(0, 0, Alignment.MiddleCenter).Object;
        view.noData = Build.Group(view.rows.Object, "No data").Object;
        view.noData.Transform.FillParent();
        view.noDataText = Build.Empty(view.noData, "");
        view.seeMoreButton = Build.Button(view.Object, "", Tone.Blue, ButtonSize.Medium).Says(LocKeys.Profile.ShowMore).At(0, 36, 420, SeeMoreHeight, Alignment.LowerCenter);
    });

    void Show()
    {
        // Active indexes this array, so a resize before OnCreate has filled it would throw.
        if (all.Length == 0)
            return;
        var pages = Active.Pages;
        // The cast rounds down, so no row is cut off: a height of 900 / 188 gives 4.
        var fitting = (int)(rows.Transform.Rect.Height / HistoryRows.ItemHeight);
        rows.Show(Active.Row, pages.Data, 0, Math.Min(fitting, pages.Data.Count));
        var isEmpty = pages.Data.Count == 0;
        spinner.IsActive = isEmpty && pages.IsFetching;
        // With no rows there is either the spinner or this text, never both.
        noData.IsActive = isEmpty && !pages.IsFetching;
        noDataText.Says(pages.HasFailed ? LocKeys.Error.ServerUnavailable : Active.NoData);
        seeMoreButton.Object.IsActive = pages.Data.Count > fitting;
    }
}
