namespace FenloLib.NavigationLayer;

/// <summary>The one stack of open screens and popups. Main loop only.</summary>
public interface INavigationManager
{
    /// <summary>A screen became, or still is, the top one.</summary>
    event Action<IGenericPopup>? OnPopupShown;

    /// <summary>A screen has gone, its animation included.</summary>
    event Action<IGenericPopup>? OnPopupHidden;

    /// <summary>The one that the player sees.</summary>
    IGenericPopup? Top { get; }

    /// <summary>Opens a screen; one that is open already comes back to the top, and those above it close.</summary>
    Task PushAsync(IGenericPopup screen, PushMode mode, bool instant);

    Task CloseAsync(IGenericPopup screen, bool instant);

    /// <summary>Closes the top screen, also when it is the last one.</summary>
    Task OnBackPressed();

    /// <summary>Keeps the top screen and closes all others at once.</summary>
    Task CloseAllButFirst();

    void PopupWasShown(IGenericPopup screen);

    void PopupWasClosed(IGenericPopup screen);
}

/// <summary>
/// Keeps the open screens in order. Every operation changes the order before it waits for an animation,
/// so one that starts meanwhile sees the new arrangement.
/// </summary>
public sealed class NavigationManager : INavigationManager
{
    const int BaseOrder = 50, StepOrder = 10;
    const float Timing = 0.4f;

    // From the bottom to the top.
    readonly List<IGenericPopup> stack = [];

    public event Action<IGenericPopup>? OnPopupShown;

    public event Action<IGenericPopup>? OnPopupHidden;

    public IGenericPopup? Top => stack.LastOrDefault();

    public async Task PushAsync(IGenericPopup screen, PushMode mode, bool instant)
    {
        if (await AlreadyExists(screen, instant))
            return;
        if (stack.Count == 0 || mode == PushMode.InFront)
            await AddAndShowScreen(screen, instant);
        else
            AddScreenBehind(screen);
    }

    public async Task CloseAsync(IGenericPopup screen, bool instant)
    {
        var index = GetIndexInStack(screen);
        if (index < 0)
            return;
        await RemoveAndClose(index, instant);
        RepackOrders();
    }

    public async Task OnBackPressed()
    {
        await CloseTopInternal(instant: false);
        RepackOrders();
    }

    public async Task CloseAllButFirst()
    {
        if (stack.Count == 0)
            return;
        var closed = stack.GetRange(0, stack.Count - 1);
        stack.RemoveRange(0, closed.Count);
        await Task.WhenAll(closed.ConvertAll(screen => screen.CloseGenericPanel(true, Timing)));
        closed.ForEach(PopupWasClosed);
    }

    public void PopupWasShown(IGenericPopup screen) => OnPopupShown?.Invoke(screen);

    public void PopupWasClosed(IGenericPopup screen) => OnPopupHidden?.Invoke(screen);

    /// <summary>Brings an open screen back to the top: all above it close together.</summary>
    async Task<bool> AlreadyExists(IGenericPopup screen, bool instant)
    {
        var index = GetIndexInStack(screen);
        if (index < 0)
            return false;
        var closes = new List<Task>();
        for (var above = stack.Count - 1 - index; above > 0; above--)
            closes.Add(CloseTopInternal(instant));
        await Task.WhenAll(closes);
        RepackOrders();
        return true;
    }

    Task AddAndShowScreen(IGenericPopup screen, bool instant)
    {
        stack.Add(screen);
        RepackOrders();
        return screen.ShowGenericPanel(instant, Timing);
    }

    void AddScreenBehind(IGenericPopup screen)
    {
        stack.Insert(stack.Count - 1, screen);
        RepackOrders();
        screen.ShowGenericPanel(true, 0).Forget();
    }

    Task CloseTopInternal(bool instant) => stack.Count == 0 ? Task.CompletedTask : RemoveAndClose(stack.Count - 1, instant);

    async Task RemoveAndClose(int index, bool instant)
    {
        var closed = stack[index];
        stack.RemoveAt(index);
        // While it goes it is seen under the one that takes its place.
        closed.Canvas.Order--;
        await closed.CloseGenericPanel(instant, Timing);
        PopupWasClosed(closed);
    }

    void RepackOrders()
    {
        if (stack.Count == 0)
            return;
        for (var i = 0; i < stack.Count; i++)
            stack[i].Canvas.Order = BaseOrder + StepOrder * i;
        stack[^1].PlacedOnTop();
    }

    int GetIndexInStack(IGenericPopup screen) => stack.FindIndex(open => open.Name == screen.Name);
}
