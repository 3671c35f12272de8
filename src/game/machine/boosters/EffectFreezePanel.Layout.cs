namespace Game.Machines;

public sealed partial class EffectFreezePanel
{
    /// <summary>How far the ice jumps, and so how far it must reach beyond the screen.</summary>
    const float ShakeWidth = 20;

    // One for each quarter of the way.
    static readonly string[] cracks = ["ice-1", "ice-2", "ice-3", "ice-4"];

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

    protected override void Show(float share) => PanelCanvasGroup.Alpha = share;

    void ShowCracks()
    {
        var step = (int)MathF.Ceiling((float)taps / Math.Max(1, tapsToBreak) * cracks.Length);
        ice.Sprite = Boxes.Stretched(cracks[Math.Clamp(step, 1, cracks.Length) - 1]);
    }

    void Shake()
    {
        var place = ice.Transform;
        Tween.StopAll(place);
        place.AnchoredPosition = Vector2.Zero;
        place.ShakePosition(0.3f, ShakeWidth);
    }
}
