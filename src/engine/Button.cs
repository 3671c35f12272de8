namespace Engine;

/// <summary>Calls its handlers in the order of adding; one that fails is logged and the rest run.</summary>
public class Button : Control, IPointerClick
{
    public Action? Clicked { get; set; }

    /// <summary>Comes before the handlers and stays when these are replaced: for a sound and the like.</summary>
    public event Action? Clicking;

    /// <summary>Ends with the next click that counts.</summary>
    public async Task NextClick(CancellationToken token = default)
    {
        var clicked = new TaskCompletionSource();
        Clicked += Notice;
        try
        {
            await clicked.Task.WaitAsync(token);
        }
        finally
        {
            Clicked -= Notice;
        }

        void Notice() => clicked.TrySetResult();
    }

    public virtual void PointerClick(PointerEvent e)
    {
        if (!IsUsable)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(Clicking + Clicked))
            Guard(handler);
    }
}
