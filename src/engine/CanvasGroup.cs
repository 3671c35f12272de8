namespace Engine;

/// <summary>Fades and locks everything below its object.</summary>
public sealed class CanvasGroup : Component
{
    float alpha = 1;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value) return;
            alpha = value;
            Stage.Touch();
        }
    }

    /// <summary>Off: every control below is disabled, its own flag unchanged.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var control in Object.AllInChildren<Control>()) control.Refresh();
        }
    } = true;

    /// <summary>Off: touches fall through to what lies beneath.</summary>
    public bool BlocksTouches { get; set; } = true;
}
