namespace Engine;

public enum ControlState
{
    Normal = 0,
    Highlighted = 1,
    Pressed = 2,
    Selected = 3,
    Disabled = 4,
}

/// <summary>Tints of a control's target for its states.</summary>
public sealed record ControlColors(Color Normal, Color Pressed, Color Disabled, float FadeSeconds = 0.1f)
{
    public static readonly ControlColors Plain = new(Color.White, Color.White, Color.White, 0);

    public Color For(ControlState state) => state switch
    {
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}

/// <summary>Something to press, with a look for each of its states.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp
{
    ControlState? shown;

    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
        }
    } = true;

    /// <summary>Own flag and that of every group above.</summary>
    public bool IsUsable
    {
        get
        {
            for (var at = Object; at is not null; at = at.Parent)
                if (at.Group is { IsRunning: true, Interactable: false })
                    return false;
            return Interactable && IsRunning;
        }
    }

    public bool IsPressed { get; private set; }
    public Graphic? Target { get; set; }
    public ControlColors Colors { get; set; } = ControlColors.Plain;

    /// <summary>What the control looks like now; told only when it changes.</summary>
    public event Action<ControlState, bool>? StateShown;

    public virtual void PointerDown(PointerEvent e)
    {
        if (!IsUsable)
            return;
        IsPressed = true;
        Refresh();
    }

    public virtual void PointerUp(PointerEvent e)
    {
        IsPressed = false;
        Refresh();
    }

    /// <summary>Chosen for typing.</summary>
    protected virtual bool IsSelected => false;

    internal void Refresh()
    {
        if (!IsRunning)
            return;
        if (!IsUsable)
            IsPressed = false;
        // Locked by a group alone, as while its screen slides in, it keeps its look.
        var state = !Interactable ? ControlState.Disabled : IsPressed ? ControlState.Pressed : IsSelected ? ControlState.Selected : ControlState.Normal;
        if (shown == state)
            return;
        var instant = shown is null;
        shown = state;
        Guard(() => ShowState(state, instant));
    }

    protected virtual void ShowState(ControlState state, bool instant)
    {
        Target?.FadeTint(Colors.For(state), instant ? 0 : Colors.FadeSeconds, true);
        StateShown?.Invoke(state, instant);
    }

    protected override void OnEnable()
    {
        shown = null;
        Refresh();
    }

    protected override void OnDisable() => IsPressed = false;
}
