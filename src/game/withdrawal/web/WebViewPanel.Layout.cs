/*
 * Builds the sheet that WebViewPanel shows: paper, the line about the page opening in the browser,
 * and the view, whose close click OnReady listens to and whose address Open fills in.
 */
namespace Game.Web;

public sealed partial class WebViewPanel
{
    const float Top = 120, BarHeight = 132, Corner = 52;

    WebViewView view = null!;

    public static WebViewPanel Create()
    {
        var panel = New<WebViewPanel>(PopupKind.Sheet);
        var sheet = Build.Group(panel.PanelCanvasGroup.Object, "Sheet").Object.Add<Mask>(mask => mask.Corner = Corner).Fill(0, Top).Object;
        Build.Box(sheet, Boxes.Flat(Palette.Paper, 0), "Paper").Fill(0, BarHeight);
        Build.Reading(sheet, "", TextStyles.DialogReading, TextAlign.Center).Says(LocKeys.Webview.OpenInBrowser).Fill(120, BarHeight, 120);
        panel.view = WebViewView.Create(sheet, BarHeight);
        return panel;
    }
}
