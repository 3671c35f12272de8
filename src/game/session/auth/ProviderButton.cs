/*
 * Builds the two pictures of a way to sign in: a wide button with a caption, and a small square
 * sign. Both take their art from ArtOf, so a way looks the same wherever it appears; the colours
 * are chosen separately in each method.
 */
namespace Game.Session;

/// <summary>A way to sign in, in the colours by which players know it.</summary>
static class ProviderButton
{
    static readonly Tone White = new("white", Color.Hex(0xFFFFFF), Color.Hex(0xF6F2FF), Color.Hex(0xE2D9FA), Color.Hex(0x9C8DD0));
    static readonly Tone Night = new("night", Color.Hex(0x4A4458), Color.Hex(0x262232), Color.Hex(0x16131F), Color.Hex(0x08060D));

    public static Button Create(SceneObject parent, LogInType way, string key)
    {
        var tone = way switch { LogInType.Google => White, LogInType.Apple => Night, _ => Tone.Blue };
        var button = Build.Plastic<Button>(parent, key, tone, 36);
        var content = Build.ContentOf(button);
        Build.Picture(content, ArtOf(way)).At(40, 0, 76, 76, Alignment.MiddleLeft);
        var style = TextStyles.Black(46);
        // The white button needs dark ink to be readable, while the dark and blue ones take
        // outlined text.
        Build.Text(content, "", tone == White ? style.In(Palette.Ink) : style.Outlined(), TextAlign.Left).Says(key).Fill(150, 0, 30);
        return button;
    }

    /// <summary>The small sign of a way that is linked or can be.</summary>
    public static Image Sign(SceneObject parent, LogInType way, float size)
    {
        // Only Google gets a white ground; every other way shares the dark one. At size 76 the
        // picture on it measures 76 * 0.64 = 48.64.
        var ground = Build.Box(parent, Boxes.Flat(way == LogInType.Google ? Palette.White : Color.Hex(0x16131F), size * 0.3f), "Sign").Sized(size, size);
        Build.Picture(ground.Object, ArtOf(way)).At(0, 0, size * 0.64f, size * 0.64f, Alignment.MiddleCenter);
        return ground;
    }

    static string ArtOf(LogInType way) => way switch { LogInType.Google => "p-google", LogInType.Apple => "p-apple", _ => "p-guest" };
}
