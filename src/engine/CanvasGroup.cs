namespace Engine;

/// <summary>Fades and locks everything below its object.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set => Stage.Set(ref field, value); } = 1;

    /// <summary>Off: every control below is disabled, its own flag unchanged.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var control in Object.AllInChildren<Control>())
                control.Refresh();
        }
    } = true;

    /// <summary>Off: touches fall through to what lies beneath.</summary>
    public bool BlocksTouches { get; set => Stage.Set(ref field, value); } = true;
}
