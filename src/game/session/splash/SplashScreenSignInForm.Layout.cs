namespace Game.Session;

public sealed partial class SplashScreenSignInForm
{
    Button google = null!, apple = null!, guest = null!;
    Label termsText = null!;

    internal static SplashScreenSignInForm New(SceneObject parent)
    {
        var panel = Build.Box(parent, Boxes.Panel(), "Sign-in form").At(0, 1046, 960, 884, Alignment.UpperCenter);
        Build.Text(panel.Object, "", TextStyles.Heading).Says("shared_login_or_register").At(0, 66, 860, 64, Alignment.UpperCenter);
        return panel.Object.Add<SplashScreenSignInForm>(form =>
        {
            form.Canvas = panel.Object.Add<CanvasGroup>();
            form.google = Way(LogInType.Google, "splash_login_google", 182);
            form.apple = Way(LogInType.Apple, "splash_login_apple", 366);
            form.guest = Way(LogInType.Guest, "splash_guest", 550);
            form.termsText = Build.Reading(panel.Object, "", TextStyles.Reading.In(Palette.Lilac) with { Size = 33 }, TextAlign.Center).At(0, 730, 830, 110, Alignment.UpperCenter);
            (form.termsText.IsRich, form.termsText.LinkClicked) = (true, url => Application.OpenUrl(url));
        });

        Button Way(LogInType way, string key, float y) => ProviderButton.Create(panel.Object, way, key).At(0, y, 836, 136, Alignment.UpperCenter);
    }
}
