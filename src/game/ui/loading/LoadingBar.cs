/// <summary>A bar for work of unknown length: fills from the left, leaves to the right, without end.</summary>
public sealed class LoadingBar : Component
{
    Tween? tween;

    /// <summary>A child over the whole height; its sides are moved.</summary>
    public RectTransform? Fill { get; set; }

    public float CycleDuration { get; set; } = 1.4f;

    /// <summary>The part of a cycle that fills; the rest leaves.</summary>
    public float GrowPortion { get; set; } = 0.55f;

    /// <param name="t">The place in the cycle, 0 to 1.</param>
    public void Apply(float t)
    {
        var left = t < GrowPortion ? 0 : Smooth((t - GrowPortion) / (1 - GrowPortion));
        var right = t < GrowPortion ? Smooth(t / GrowPortion) : 1;
        (Fill!.AnchorMin, Fill.AnchorMax) = (new Vector2(left, 0), new Vector2(right, 1));
        Fill.OffsetMin = Fill.OffsetMax = Vector2.Zero;
    }

    protected override void OnEnable()
    {
        if (Fill is null)
            return;
        Apply(0);
        tween = Tween.Run(0, 1, CycleDuration, Apply, new() { Ease = Ease.Linear, RealTime = true, Loops = -1, Owner = this });
    }

    protected override void OnDisable() => tween?.Stop();

    static float Smooth(float u)
    {
        u = Math.Clamp(u, 0, 1);
        return u * u * (3 - 2 * u);
    }
}
