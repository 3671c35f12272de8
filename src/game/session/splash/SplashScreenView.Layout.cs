/*
 * Builds the splash artwork and the animated sections that the intro plays. AddArtwork places the
 * pictures, New turns the hero and each slogan into a section, and PlaySectionsInAsync brings in
 * one more section each round while advancing those already there. The number of steps and their
 * timing therefore have to fit that loop and popupInDuration.
 */
namespace Game.Session;

public sealed partial class SplashScreenView
{
    /// <summary>
    /// ShrinkHeroAndHideSectionsAsync leaves the logo at this scale and at logoPosition; heroPlace
    /// and logoPlace are where the intro starts and where a reset returns to.
    /// </summary>
    const float logoScale = 0.62f;
    static readonly Vector2 logoPosition = new(0, -150), heroPlace = new(0, -430), logoPlace = new(0, -1053);

    CanvasGroup logoCanvas = null!;
    RectTransform logoHolder = null!, logoScaler = null!;
    IReadOnlyList<AnimatedSection> sections = [];

    /// <param name="under">The full screen behind the panel: backdrop and ball pit.</param>
    internal static SplashScreenView New(SceneObject under, SceneObject parent)
    {
        var view = Build.Group(parent, "Splash").Object.Add<SplashScreenView>().Fill();
        var art = AddArtwork(under, view.Object);
        (view.logoHolder, view.logoScaler) = (art.LogoHolder, art.LogoScaler);
        view.logoCanvas = view.logoScaler.Object.Add<CanvasGroup>();
        // NewHero reads logoHolder and logoScaler for its steps, so both fields must be set before
        // it is called. The hero stands first in the list and so enters first.
        view.sections = [view.NewHero(art.Hero, art.Rays), .. SloganKeys.Select(view.NewSlogan)];
        return view;
    }

    /// <summary>The pictures alone, as they stand when the splash begins.</summary>
    internal static Artwork AddArtwork(SceneObject under, SceneObject parent)
    {
        Build.Backdrop(under).TakesTouches = false;
        var rays = Build.Picture(under, "rays").At(0, -460, 2200, 2200, Alignment.UpperCenter);
        rays.Color = Color.White.WithAlpha(0.7f);
        Build.Picture(under, "ball-pit").At(0, 0, 1200, 711, Alignment.LowerCenter);

        var hero = Build.Picture(parent, "mascot-ball").At(0, 0, 620, 861, Alignment.UpperCenter);
        hero.Transform.AnchoredPosition = heroPlace;
        var logoHolder = Build.Group(parent, "Logo");
        logoHolder.AnchorMin = logoHolder.AnchorMax = new Vector2(0.5f, 1);
        logoHolder.AnchoredPosition = logoPlace;
        var logoScaler = Build.Group(logoHolder.Object, "Scaler");
        Build.Picture(logoScaler.Object, "logo").At(0, 0, 1040, 347, Alignment.MiddleCenter);
        return new Artwork(hero.Transform, rays.Transform, logoHolder, logoScaler);
    }

    internal sealed record Artwork(RectTransform Hero, RectTransform Rays, RectTransform LogoHolder, RectTransform LogoScaler);

    static readonly string[] SloganKeys = [LocKeys.Splash.CompeteRealPlayers, LocKeys.Splash.ControlClaw, LocKeys.Splash.WinRealMoney];

    // A small hop in each round of the intro; the last step makes room for the sign-in form.
    AnimatedSection NewHero(RectTransform hero, RectTransform rays)
    {
        var raysPlace = rays.AnchoredPosition;
        // Half a sine goes out and back: 0 at t = 0, 1 at 0.5 and 0 again at 1, so a hop peaks 36
        // above heroPlace and ends back on it.
        Ease hop = new Func<float, float>(t => MathF.Sin(t * MathF.PI));
        // Four hops for the four rounds of PlaySectionsInAsync, one round for each section.
        // Another slogan needs another hop, or the intro would already play the step meant for the
        // sign-in form.
        var hops = Enumerable.Repeat(new AnimatedSectionStep([new MovePositionRectData(hero, heroPlace + new Vector2(0, 36), hop)], []), 4);
        return hero.Object.Add<AnimatedSection>(section =>
        {
            section.VisibleFromStart = true;
            section.FadeDelay = 0;
            section.CanvasGroups = [hero.Object.Add<CanvasGroup>()];
            section.ResetPositions = new AnimatedSectionStep(
                [new(hero, heroPlace), new(logoHolder, logoPlace), new(rays, raysPlace)],
                [new(hero, Vector2.One), new(logoScaler, Vector2.One)]);
            section.Steps =
            [
                .. hops,
                new AnimatedSectionStep(
                    [new(hero, new Vector2(0, -277), Ease.OutBack), new(logoHolder, new Vector2(0, -800), Ease.OutBack), new(rays, raysPlace + new Vector2(0, 220))],
                    [new(hero, new Vector2(0.806f)), new(logoScaler, new Vector2(0.923f))]),
            ];
        });
    }

    // All stand in one place: each grows in when the one before it has shrunk away.
    AnimatedSection NewSlogan(string key)
    {
        const float shrinks = 0.15f, waits = shrinks / popupInDuration, overshoot = 0.9f;
        var popIn = Ease.OutBackBy(overshoot);
        // Holds still while the slogan before shrinks: waits is 0.15 / 0.4 = 0.375, so growth
        // stays at popIn's start until t = 0.375, is halfway along the curve at 0.6875 and done at
        // 1.
        Ease growth = new Func<float, float>(t => popIn.At(Math.Max(0, t - waits) / (1 - waits)));
        var text = Build.Text(Object, "", TextStyles.Title).Says(key).At(0, 1290, 1000, 110, Alignment.UpperCenter);
        return text.Object.Add<AnimatedSection>(section =>
        {
            section.CanvasGroups = [text.Object.Add<CanvasGroup>()];
            section.FadeDelay = 0;
            section.FadeDuration = 0.15f;
            section.ResetPositions = new AnimatedSectionStep([], [new(text.Transform, Vector2.Zero)]);
            // Grows in the round in which it enters and shrinks in the next. The third slogan
            // enters in the last round, so it still stands when the intro ends.
            section.Steps =
            [
                new AnimatedSectionStep([], [new(text.Transform, Vector2.One, growth)]),
                new AnimatedSectionStep([], [new(text.Transform, Vector2.Zero, Ease.InBackBy(overshoot))], shrinks),
            ];
        });
    }
}
