namespace Game.Session;

/// <summary>Asks one permission after the other. Whatever goes wrong with one is logged and the start goes on.</summary>
public sealed class StartupPermissionsService(
    IEnumerable<IStartupPermissionStep> steps,
    IStartupPermissionOrderProvider orderProvider,
    IPushNotificationsActivation pushActivation) : IStartupPermissions, IStartupPermissionsState
{
    const string LOG_TAG = "[StartupPermissions]";
    const float REQUEST_TIMEOUT_FOCUSED_SECONDS = 15, MAX_FRAME_SECONDS = 0.1f;

    readonly Dictionary<StartupPermissionStepId, string> outcomes = [];

    public StartupPermissionOrder? Order { get; private set; }

    public IReadOnlyDictionary<StartupPermissionStepId, string> Steps => outcomes;

    public bool IsCompleted { get; private set; }

    public async Task RunAsync(CancellationToken token, Func<CancellationToken, Task>? waitUntilReadyToAsk)
    {
        if (IsCompleted)
            return;
        var started = Clock.Now;
        outcomes.Clear();
        try
        {
            var pending = steps.Where(IsPending).ToDictionary(step => step.Id);
            if (pending.Count > 0)
                await AskAsync(pending, waitUntilReadyToAsk, token);
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogException(failure);
        }

        // Also after a no: the phone then shows nothing, but the app still hears its messages.
        pushActivation.Activate();
        IsCompleted = true;
        Debug.Log($"{LOG_TAG} done in {Clock.Now - started:0.00} s: {string.Join(", ", outcomes.Select(o => $"{o.Key}={o.Value}"))}");
    }

    bool IsPending(IStartupPermissionStep step)
    {
        outcomes[step.Id] = !step.IsApplicable ? "NotApplicable" : step.IsAnswered ? "AlreadyAnswered" : "NotInOrder";
        return step is { IsApplicable: true, IsAnswered: false };
    }

    async Task AskAsync(
        Dictionary<StartupPermissionStepId, IStartupPermissionStep> pending, Func<CancellationToken, Task>? waitUntilReadyToAsk, CancellationToken token)
    {
        var order = Order = await orderProvider.GetAsync(token);
        if (order.HasProblems)
            Debug.LogWarning($"{LOG_TAG} order: {order}");
        else
            Debug.Log($"{LOG_TAG} order: {order}");

        var toAsk = order.Steps.Where(pending.ContainsKey).Select(id => pending[id]).ToArray();
        if (toAsk.Length > 0 && waitUntilReadyToAsk is not null)
            await waitUntilReadyToAsk(token);
        foreach (var step in toAsk)
        {
            outcomes[step.Id] = "Asking";
            outcomes[step.Id] = await AskAsync(step, token);
        }
    }

    static async Task<string> AskAsync(IStartupPermissionStep step, CancellationToken token)
    {
        using var ask = CancellationTokenSource.CreateLinkedTokenSource(token);
        try
        {
            var request = step.RequestAsync(ask.Token);
            if (await Task.WhenAny(request, WaitFocused(ask.Token)) == request)
                return (await request).ToString();
            token.ThrowIfCancellationRequested();
            Debug.LogWarning($"{LOG_TAG} {step.Id}: no answer, moving on");
            return "TimedOut";
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogWarning($"{LOG_TAG} {step.Id}: request failed, moving on. {failure}");
            return "Failed";
        }
        finally
        {
            ask.Cancel();
        }
    }

    /// <summary>Only time in which the player sees the game counts, not that in which he reads the phone's question.</summary>
    static async Task WaitFocused(CancellationToken token)
    {
        for (var waited = 0f; waited < REQUEST_TIMEOUT_FOCUSED_SECONDS;)
        {
            await Wait.NextFrame(token);
            if (!Application.IsPaused && !PhoneDialog.IsOpen)
                waited += Math.Min(Clock.RealDelta, MAX_FRAME_SECONDS);
        }
    }
}
