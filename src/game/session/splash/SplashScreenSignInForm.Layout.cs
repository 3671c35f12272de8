namespace Game.Session;

public sealed partial class SplashScreenSignInForm
{
    static readonly Tone White = new("white", Color.Hex(0xFFFFFF), Color.Hex(0xF6F2FF), Color.Hex(0xE2D9FA), Color.Hex(0x9C8DD0));
    static readonly Tone Night = new("night", Color.Hex(0x4A4458), Color.Hex(0x262232), Color.Hex(0x16131F), Color.Hex(0x08060D));

    Button google = null!, apple = null!, guest = null!;
    Label termsText = null!;

    internal static SplashScreenSignInForm New(SceneObject parent)
    {
        var panel = Build.Box(parent, Boxes.Panel(), "Sign-in form").At(0, 1046, 960, 884, Alignment.UpperCenter);
        Build.Text(panel.Object, "", TextStyles.Heading).Says("shared_login_or_register").At(0, 66, 860, 64, Alignment.UpperCenter);
        return panel.Object.Add<SplashScreenSignInForm>(form =>
        {
            form.Canvas = panel.Object.Add<CanvasGroup>();
            form.google = Way("p-google", "splash_login_google", White, 182);
            form.apple = Way("p-apple", "splash_login_apple", Night, 366);
            form.guest = Way("p-guest", "splash_guest", Tone.Blue, 550);
            form.termsText = Build.Reading(panel.Object, "", TextStyles.Reading.In(Palette.Lilac) with { Size = 33 }, TextAlign.Center).At(0, 730, 830, 110, Alignment.UpperCenter);
            (form.termsText.IsRich, form.termsText.LinkClicked) = (true, url => Application.OpenUrl(url));
        });

        Button Way(string art, string key, Tone tone, float y)
        {
            var button = Build.Plastic<Button>(panel.Object, key, tone, 36).At(0, y, 836, 136, Alignment.UpperCenter);
            var content = Build.ContentOf(button);
            Build.Picture(content, art).At(40, 0, 76, 76, Alignment.MiddleLeft);
            var style = TextStyles.Black(46);
            Build.Text(content, "", tone == White ? style.In(Palette.Ink) : style.Outlined(), TextAlign.Left).Says(key).Fill(150, 0, 30);
            return button;
        }
    }
}
