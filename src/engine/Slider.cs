namespace Engine;

/// <summary>A value from 0 to 1 that follows the finger; without touches, a bar.</summary>
public sealed class Slider : Control, IDrag
{
    float value;

    public float Value
    {
        get => value;
        set
        {
            var clamped = Math.Clamp(value, 0, 1);
            if (this.value == clamped)
                return;
            SetSilently(clamped);
            Changed?.Invoke(clamped);
        }
    }

    public Action<float>? Changed { get; set; }

    /// <summary>The fill follows, also when the value is set silently.</summary>
    public event Action<float>? Shown;

    public void SetSilently(float value)
    {
        value = Math.Clamp(value, 0, 1);
        if (this.value == value)
            return;
        this.value = value;
        Shown?.Invoke(value);
    }

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        Drag(e);
    }

    public void Drag(PointerEvent e)
    {
        if (!IsUsable)
            return;
        var rect = Transform.Rect;
        Value = (Transform.FromScreen(e.Position).X - rect.XMin) / Math.Max(1, rect.Width);
    }
}
