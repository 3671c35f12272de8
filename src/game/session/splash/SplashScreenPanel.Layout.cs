/*
 * Builds the splash popup in Create: the picture gets both the background and the panel's content,
 * the loading bar and login view go into the content after it, and the update panel is handed in
 * ready-made.
 */
namespace Game.Session;

public sealed partial class SplashScreenPanel
{
    SplashScreenView view = null!;
    LoadingBarView loadingBarView = null!;
    LoginScreenView loginView = null!;
    UpdateEnforcerPanel updateEnforcerPanel = null!;

    public static SplashScreenPanel Create(UpdateEnforcerPanel updateEnforcerPanel)
    {
        var panel = New<SplashScreenPanel>(PopupKind.Cover);
        var content = panel.PanelCanvasGroup.Object;
        panel.view = SplashScreenView.New(panel.BackgroundCanvasGroup.Object, content);
        panel.loadingBarView = LoadingBarView.New(content);
        panel.loginView = LoginScreenView.New(content);
        panel.updateEnforcerPanel = updateEnforcerPanel;
        return panel;
    }
}
