/*
 * Builds the login form and the splash screen by hand and checks that a refresh of the form is
 * enough to put the links to terms and privacy on it.
 */
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Session;

public sealed class SignInFormTests : UiTest
{
    /// <summary>His session ended while the app was starting, so nothing has filled the form before.</summary>
    [Fact]
    public void Whoever_has_to_sign_in_again_finds_the_terms_on_the_form()
    {
        var page = new SceneObject("Page");
        page.Add<Canvas>();
        Scene.Add(page);
        var splash = SplashScreenView.New(page, page);
        var bar = LoadingBarView.New(page);
        splash.Initialise(bar);
        var form = LoginScreenView.New(page);
        // The links model stays as constructed, so both paths must appear without being
        // configured. The services given as null are not needed for this.
        var controller = new LoginScreenController(form, splash, null!, null!, null!, null!, new PolicyConsentInteractor(null!, new GameLinksModel()), null!);

        controller.RefreshLoginFormAsync(default).Forget();
        Run(0.5f);
        Assert.Contains(form.Object.AllInChildren<Label>(), label => label.Text.Contains("/legal/terms") && label.Text.Contains("/legal/privacy"));
    }
}
