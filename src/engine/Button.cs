namespace Engine;

/// <summary>Calls its handlers in the order of adding; one that fails is logged and the rest run.</summary>
public class Button : Control, IPointerClick
{
    public Action? Clicked { get; set; }

    public virtual void PointerClick(PointerEvent e)
    {
        if (!IsUsable) return;
        foreach (var handler in Delegate.EnumerateInvocationList(Clicked)) Guard(handler);
    }
}
