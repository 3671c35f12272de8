/*
 * Builds the panel's sheet in code and stores the three parts that the rest of the class works
 * with: the reading for pages shown elsewhere, the page's surface and the bar.
 */
namespace Game.Web;

public sealed partial class WebViewPanel
{
    const float Top = 120, BarHeight = 132;

    WebViewView view = null!;
    WebSurface surface = null!;
    SceneObject elsewhere = null!;

    public static WebViewPanel Create()
    {
        var panel = New<WebViewPanel>(PopupKind.Sheet);
        var sheet = Build.Group(panel.PanelCanvasGroup.Object, "Sheet").Object;
        sheet.Transform.FillParent();
        Build.Box(sheet, Boxes.Flat(Palette.Paper, 0), "Paper").Fill(0, Top + BarHeight);
        panel.elsewhere = Build.Reading(sheet, "", TextStyles.DialogReading, TextAlign.Center).Says(LocKeys.Webview.OpenInBrowser).Fill(120, Top + BarHeight, 120).Object;
        panel.surface = Build.Group(sheet, "Page").Object.Add<WebSurface>().Fill(0, Top + BarHeight);
        // Its lower edge then hangs from the parent's top: the bar spans 120 to 120 + 132 = 252,
        // where the page begins.
        panel.view = WebViewView.Create(sheet).Fill(0, Top);
        (panel.view.Transform.AnchorMin, panel.view.Transform.OffsetMin) = (new(0, 1), new(0, -Top - BarHeight));
        return panel;
    }
}
