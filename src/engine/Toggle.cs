namespace Engine;

/// <summary>A switch; the event comes only on a real change.</summary>
public sealed class Toggle : Control, IPointerClick
{
    bool isOn;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    public Action<bool>? Changed { get; set; }

    /// <summary>The knob follows, also when the value is set silently.</summary>
    public event Action<bool>? Shown;

    public void SetSilently(bool on)
    {
        if (isOn == on)
            return;
        isOn = on;
        Shown?.Invoke(on);
    }

    public void PointerClick(PointerEvent e)
    {
        if (IsUsable)
            IsOn = !IsOn;
    }
}
