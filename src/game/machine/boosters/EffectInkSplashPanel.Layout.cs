/*
 * Builds the ink panel, draws the blot and translates finger positions into its pixels. Splash has
 * to run before OnBlot, because the texture does not exist until then. Begin keeps to that order
 * and measures the fresh ink afterwards.
 */
namespace Game.Machines;

public sealed partial class EffectInkSplashPanel
{
    Image blot = null!;
    Texture? ink;
    SceneObject hint = null!;

    public static EffectInkSplashPanel Create()
    {
        var panel = New<EffectInkSplashPanel>(PopupKind.Bare);
        var place = panel.PanelCanvasGroup.Object;
        panel.blot = Build.Group(place, "Blot").Object.Add<Image>(image => image.TakesTouches = false).At(0, 0, 1080, 1500, Alignment.MiddleCenter);
        panel.hint = Build.Picture(place, "finger").At(0, 250, 300, 300, Alignment.MiddleCenter).Object;
        panel.hint.Add<WipingFinger>();
        return panel;
    }

    // It splashes a little too far.
    protected override void Show(float share) => blot.Transform.LocalScale = new(Ease.OutBack.At(share));

    // As many pixels as it has in the window: then it is only copied.
    void Splash()
    {
        var size = blot.Transform.Rect.Size * Canvas.ScaleFactor;
        var (width, height) = ((int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        // Without a texture the width is null and differs from any number, so the first splash
        // lands here too.
        if (ink?.Width != width || ink.Height != height)
        {
            ink?.Dispose();
            blot.Texture = ink = new Texture(width, height);
        }

        // Drawn anew for each hit, which brings back ink that was already wiped.
        ink.DrawFrom(Build.Art("ink-blot")!);
    }

    /// <summary>From the window to the blot's pixels; beside it counts as its edge.</summary>
    Vector2 OnBlot(Vector2 screen)
    {
        // Y is turned over, as the rect counts from the bottom and the texture from the top: a
        // share of (0.25, 0.75) on 540 by 750 pixels gives (135, 187.5).
        var rect = blot.Transform.Rect;
        var share = (blot.Transform.FromScreen(screen) - rect.Min) / rect.Size;
        return Vector2.Clamp(share with { Y = 1 - share.Y }, Vector2.Zero, Vector2.One) * new Vector2(ink!.Width, ink.Height);
    }

    sealed class WipingFinger : Component
    {
        const double SecondsForAWay = 1.2;
        const float Width = 560;

        double began;

        protected override void OnEnable() => began = Clock.Now;

        /// <summary>
        /// The cosine starts at -280, passes 0 after 0.6 seconds, reaches 280 after 1.2 and is back
        /// after 2.4, slowing down at both ends.
        /// </summary>
        protected override void OnFrame() =>
            Transform.AnchoredPosition = Transform.AnchoredPosition with { X = -Width / 2 * (float)Math.Cos((Clock.Now - began) / SecondsForAWay * Math.PI) };
    }
}
