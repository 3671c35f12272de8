namespace Game.Machines;

public sealed partial class EffectFreezePanel
{
    /// <summary>How far the ice jumps, and so how far it must reach beyond the screen.</summary>
    const float ShakeWidth = 20;

    // One for each quarter of the way.
    static readonly string[] drawings = ["ice-1", "ice-2", "ice-3", "ice-4"];

    readonly Texture?[] pictures = new Texture?[drawings.Length];
    Vector2 paintedSize;
    Image ice = null!;
    SceneObject hint = null!;

    public static EffectFreezePanel Create()
    {
        var panel = New<EffectFreezePanel>(PopupKind.Bare);
        var place = panel.PanelCanvasGroup.Object;
        panel.ice = Build.Group(place, "Ice").Object.Add<Image>(image => image.TakesTouches = false).Fill(-ShakeWidth, -ShakeWidth, -ShakeWidth, -ShakeWidth);
        panel.hint = Build.Group(place, "Hint").Object;
        panel.hint.Add<TapRings>().At(20, -70, 520, 520, Alignment.MiddleCenter);
        Build.Picture(panel.hint, "finger").At(13, 139, 310, 310, Alignment.MiddleCenter);
        return panel;
    }

    // It closes in, and bursts outwards.
    protected override void Show(float share)
    {
        PanelCanvasGroup.Alpha = share;
        ice.Transform.LocalScale = new(1.15f - 0.15f * share);
    }

    /// <summary>Each picture takes longer than a frame, and the ice must not come or crack with a jerk.</summary>
    async Task PaintAsync()
    {
        var size = ice.Transform.Rect.Size * Canvas.ScaleFactor;
        if (size == paintedSize)
            return;
        paintedSize = size;
        for (var i = 0; i < drawings.Length; i++)
        {
            var picture = await Texture.DrawAsync(Build.Art(drawings[i])!, (int)MathF.Round(size.X), (int)MathF.Round(size.Y));
            if (!IsAlive || size != paintedSize)
            {
                picture.Dispose();
                return;
            }

            pictures[i]?.Dispose();
            pictures[i] = picture;
            ShowCracks();
        }
    }

    void ShowCracks()
    {
        var step = (int)MathF.Ceiling((float)taps / Math.Max(1, tapsToBreak) * drawings.Length);
        ice.Texture = pictures[Math.Clamp(step, 1, drawings.Length) - 1];
        ice.Enabled = ice.Texture is not null;
    }

    void Shake()
    {
        var place = ice.Transform;
        Tween.StopAll(place);
        place.AnchoredPosition = Vector2.Zero;
        place.ShakePosition(0.3f, ShakeWidth);
    }
}
