/*
 * Takes the startup permissions from lookup to a final status and publishes the progress through
 * Steps and Changed. RunAsync sets aside the steps that need no question, has the order found and
 * the questions put one by one, then activates push messages and marks the run completed. Each
 * change replaces the Steps list as a whole, so a list that a reader holds does not change under
 * him. If the caller cancels during the asking, the exception leaves RunAsync before IsCompleted
 * is set, and a later call starts over.
 */
namespace Game.Session;

/// <summary>Asks one permission after the other. Whatever goes wrong with one is logged and the start goes on.</summary>
public sealed class StartupPermissionsService(
    IEnumerable<IStartupPermissionStep> steps,
    IStartupPermissionOrderProvider orderProvider,
    IPushNotificationsActivation pushActivation) : IStartupPermissions, IStartupPermissionsState
{
    const string LOG_TAG = "[StartupPermissions]";
    const float REQUEST_TIMEOUT_FOCUSED_SECONDS = 15, MAX_FRAME_SECONDS = 0.1f;

    public event Action? Changed;

    public StartupPermissionOrder? Order { get; private set; }

    public IReadOnlyList<StartupPermissionStepState> Steps { get; private set; } = [];

    public bool IsCompleted { get; private set; }

    public async Task RunAsync(CancellationToken token, Func<CancellationToken, Task>? waitUntilReadyToAsk)
    {
        if (IsCompleted)
            return;
        var started = Clock.Now;
        // The built-in ids are listed even without a registered step, because FindOrderAsync looks
        // up each ordered id with Single, which throws when it is missing.
        Steps = [.. StartupPermissionOrder.BuiltIn.Union(steps.Select(step => step.Id)).Select(id => new StartupPermissionStepState(id))];
        try
        {
            var pending = steps.Where(IsPending).ToDictionary(step => step.Id);
            // With nothing to ask, the order is only looked up to be shown, so the start does not
            // wait for it.
            if (pending.Count > 0)
                await AskAsync(pending, waitUntilReadyToAsk, token);
            else
                FindOrderAsync(default).Forget();
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogException(failure);
        }

        // SetStatus assigns a new list, so the one being walked through here stays intact.
        foreach (var left in Steps.Where(state => state.Status == StartupPermissionStepStatus.Waiting))
            SetStatus(left.Id, StartupPermissionStepStatus.NotInOrder);
        // Also after a no: the phone then shows nothing, but the app still hears its messages.
        pushActivation.Activate();
        IsCompleted = true;
        Debug.Log($"{LOG_TAG} done in {Clock.Now - started:0.00} s: {string.Join(", ", Steps.Select(state => $"{state.Name}={state}"))}");
        Changed?.Invoke();
    }

    void SetStatus(StartupPermissionStepId id, StartupPermissionStepStatus status, string? detail = null)
    {
        Steps = [.. Steps.Select(state => state.Id == id ? new(id, status, detail) : state)];
        Changed?.Invoke();
    }

    /// <summary>
    /// Besides filtering, this records the final status of a step that needs no question.
    /// </summary>
    bool IsPending(IStartupPermissionStep step)
    {
        if (step is { IsApplicable: true, IsAnswered: false })
            return true;
        SetStatus(step.Id, step.IsApplicable ? StartupPermissionStepStatus.AlreadyAnswered : StartupPermissionStepStatus.NotApplicable);
        return false;
    }

    async Task<StartupPermissionOrder> FindOrderAsync(CancellationToken token)
    {
        var order = Order = await orderProvider.GetAsync(token);
        if (order.HasProblems)
            Debug.LogWarning($"{LOG_TAG} order: {order}");
        else
            Debug.Log($"{LOG_TAG} order: {order}");
        // Ordered steps move to the front and Union adds the rest without repeats: with location
        // alone in the order, notifications, location, att becomes location, notifications, att.
        Steps = [.. order.Steps.Select(id => Steps.Single(state => state.Id == id)).Union(Steps)];
        Changed?.Invoke();
        return order;
    }

    async Task AskAsync(
        Dictionary<StartupPermissionStepId, IStartupPermissionStep> pending, Func<CancellationToken, Task>? waitUntilReadyToAsk, CancellationToken token)
    {
        var order = await FindOrderAsync(token);
        // Keeps the configured order but drops ids that have no pending step. If none is left, the
        // screen is not waited for either.
        var toAsk = order.Steps.Where(pending.ContainsKey).Select(id => pending[id]).ToArray();
        if (toAsk.Length > 0 && waitUntilReadyToAsk is not null)
            await waitUntilReadyToAsk(token);
        foreach (var step in toAsk)
            await AskAsync(step, token);
    }

    async Task AskAsync(IStartupPermissionStep step, CancellationToken token)
    {
        // Linked to the caller's token but cancelled separately at the end, so that the loser of
        // the race below stops: the request after a timeout, the timer after an answer.
        using var ask = CancellationTokenSource.CreateLinkedTokenSource(token);
        var started = Clock.Now;
        SetStatus(step.Id, StartupPermissionStepStatus.Asking);
        try
        {
            var request = step.RequestAsync(ask.Token);
            var isAnswered = await Task.WhenAny(request, WaitFocused(ask.Token)) == request;
            // Cancellation by the caller can finish either task first; without this check a
            // cancelled timer would pass for a timeout.
            token.ThrowIfCancellationRequested();
            var took = $"{Clock.Now - started:0.00} s";
            if (!isAnswered)
                Debug.LogWarning($"{LOG_TAG} {step.Id}: no answer after {took}, moving on");
            // Awaiting the finished request brings out its exception, which the last catch turns
            // into Failed before the next step is asked.
            SetStatus(step.Id, isAnswered ? StatusOf(await request) : StartupPermissionStepStatus.TimedOut, took);
        }
        catch when (token.IsCancellationRequested)
        {
            SetStatus(step.Id, StartupPermissionStepStatus.Cancelled);
            throw;
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"{LOG_TAG} {step.Id}: request failed, moving on. {failure}");
            SetStatus(step.Id, StartupPermissionStepStatus.Failed, failure.Message);
        }
        finally
        {
            ask.Cancel();
        }
    }

    static StartupPermissionStepStatus StatusOf(PermissionAnswer answer) => answer switch
    {
        PermissionAnswer.Granted => StartupPermissionStepStatus.Granted,
        PermissionAnswer.Denied => StartupPermissionStepStatus.Denied,
        _ => StartupPermissionStepStatus.Failed,
    };

    /// <summary>Only time in which the player sees the game counts, not that in which he reads the phone's question.</summary>
    static async Task WaitFocused(CancellationToken token)
    {
        for (var waited = 0f; waited < REQUEST_TIMEOUT_FOCUSED_SECONDS;)
        {
            await Wait.NextFrame(token);
            // A long frame counts for at most 0.1 s, so a jump of 20 s on return to the game does
            // not use up the 15 s. The timeout therefore takes at least about 150 counted frames.
            if (!Application.IsPaused && !PhoneDialog.IsOpen)
                waited += Math.Min(Clock.RealDelta, MAX_FRAME_SECONDS);
        }
    }
}
