/// <summary>Keeps the spinner on the screen until the last of those who wait under it is done.</summary>
public static class LoadingScreen
{
    static readonly List<WaitingTime> waiting = [];
    static bool isShown;

    static LoadingScreen() => Mediator.Cleared += () =>
    {
        waiting.Clear();
        isShown = false;
    };

    public static IDisposable Show()
    {
        var time = WaitingTime.BeginForPlayer();
        waiting.Add(time);
        Refresh();
        return new Turn(() =>
        {
            time.Dispose();
            waiting.Remove(time);
        });
    }

    /// <summary>
    /// While the player has a page or a question before him: sets aside all who wait at this moment, and stops their clocks.
    /// Whoever begins to wait meanwhile shows the spinner as ever.
    /// </summary>
    public static IDisposable Lift()
    {
        var aside = WaitingTime.SetAside();
        Refresh();
        return new Turn(aside.Dispose);
    }

    static void Refresh()
    {
        var isNeeded = waiting.Exists(one => !one.IsSetAside);
        if (isNeeded == isShown)
            return;
        isShown = isNeeded;
        if (isShown)
            Mediator.Raise(new OpenLoadingScreen(now: false, timing: 0));
        else
            Mediator.Raise(new CloseLoadingScreen(now: false, timing: 0));
    }

    sealed class Turn(Action end) : IDisposable
    {
        Action? end = end;

        public void Dispose()
        {
            end?.Invoke();
            end = null;
            Refresh();
        }
    }
}
