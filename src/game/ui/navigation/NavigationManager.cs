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

    /// <summary>Opens a screen on its floor; one that is open already comes back to the top of it, and those above it there close.</summary>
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
/// Keeps the open screens in order, floor by floor. Every operation changes the order before it waits for an animation,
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
        var top = TopOf(screen.Floor);
        if (mode == PushMode.Behind && top >= 0 && stack[top].Floor == screen.Floor)
            AddAndShowScreen(screen, top, instant: true).Forget();
        else
            // What a higher floor covers nobody sees coming.
            await AddAndShowScreen(screen, top + 1, instant || top + 1 < stack.Count);
    }

    public async Task CloseAsync(IGenericPopup screen, bool instant)
    {
        var index = GetIndexInStack(screen);
        if (index < 0)
            return;
        await RemoveAndClose(stack[index], instant);
        RepackOrders();
    }

    public Task OnBackPressed() => Top is { } top ? CloseAsync(top, instant: false) : Task.CompletedTask;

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

    /// <summary>Brings an open screen back to the top of its floor: all above it there close together.</summary>
    async Task<bool> AlreadyExists(IGenericPopup screen, bool instant)
    {
        var index = GetIndexInStack(screen);
        if (index < 0)
            return false;
        var above = stack.GetRange(index + 1, TopOf(stack[index].Floor) - index);
        above.Reverse();
        await Task.WhenAll(above.ConvertAll(closed => RemoveAndClose(closed, instant)));
        RepackOrders();
        return true;
    }

    Task AddAndShowScreen(IGenericPopup screen, int index, bool instant)
    {
        stack.Insert(index, screen);
        RepackOrders();
        return screen.ShowGenericPanel(instant, Timing);
    }

    async Task RemoveAndClose(IGenericPopup closed, bool instant)
    {
        stack.Remove(closed);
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

    /// <summary>The highest place that is taken on this floor or on one below it.</summary>
    int TopOf(Floor floor) => stack.FindLastIndex(open => open.Floor <= floor);

    int GetIndexInStack(IGenericPopup screen) => stack.FindIndex(open => open.Name == screen.Name);
}
