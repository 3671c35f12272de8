/*
 * Lays out the sign-in form inside its parent: a heading, one button for each of three ways to
 * sign in, and a terms text whose links open through DeviceApps. The buttons raise ClickLogin only
 * once Initialize has subscribed to them.
 */
namespace Game.Session;

public sealed partial class SplashScreenSignInForm
{
    Button google = null!, apple = null!, guest = null!;
    Label termsText = null!;

    internal static SplashScreenSignInForm New(SceneObject parent)
    {
        var panel = Build.Box(parent, Boxes.Panel(), "Sign-in form").At(0, 1046, 960, 884, Alignment.UpperCenter);
        Build.Text(panel.Object, "", TextStyles.Heading).Says(LocKeys.Shared.LoginOrRegister).At(0, 66, 860, 64, Alignment.UpperCenter);
        return panel.Object.Add<SplashScreenSignInForm>(form =>
        {
            form.Canvas = panel.Object.Add<CanvasGroup>();
            form.google = Way(LogInType.Google, LocKeys.Splash.LoginGoogle, 182);
            form.apple = Way(LogInType.Apple, LocKeys.Splash.LoginApple, 366);
            form.guest = Way(LogInType.Guest, LocKeys.Splash.Guest, 550);
            form.termsText = Build.Reading(panel.Object, "", TextStyles.Reading.In(Palette.Lilac) with { Size = 33 }, TextAlign.Center).At(0, 730, 830, 110, Alignment.UpperCenter);
            (form.termsText.IsRich, form.termsText.LinkClicked) = (true, url => DeviceApps.OpenPageAsync(url).Forget());
        });

        // The callers' y values lie 184 apart, which leaves 48 between buttons 136 high: 182 + 136
        // = 318, and the next begins at 366.
        Button Way(LogInType way, string key, float y) => ProviderButton.Create(panel.Object, way, key).At(0, y, 836, 136, Alignment.UpperCenter);
    }
}
