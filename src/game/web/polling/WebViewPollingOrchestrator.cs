namespace Game.Web;

/// <summary>
/// Shows a page inside the game and asks the back end meanwhile what has become of it. A final answer closes the page; a
/// player who closes it first ends the flow, or waits a little for what can no longer be stopped.
/// </summary>
public sealed class WebViewPollingOrchestrator<TTerminal, TResult>
    where TTerminal : struct
{
    const int MaxNotCancellablePollsAfterClose = 4;

    /// <param name="userCloseCondition">Asked before the player may close the page.</param>
    /// <param name="classifyLatestStatus">With <paramref name="notCancellableResolver"/>: without them every page may be left.</param>
    /// <param name="pageFailedHandler">The result when the page could not be shown; without it that is like one that the player has closed.</param>
    /// <param name="over">Takes the page away and ends the flow without a result.</param>
    public async Task<TResult> ExecuteAsync(
        string widgetUrl,
        Guid sessionId,
        Func<CancellationToken, Task<bool>>? userCloseCondition,
        IWebViewPollSource<TTerminal> pollSource,
        IWebViewPollResolver<TTerminal, TResult> resolver,
        IWebViewForceCloseHandler<TResult> forceCloseHandler,
        WebViewPollingOptions options,
        Func<UnsettledStatusKind>? classifyLatestStatus = null,
        Func<TResult>? notCancellableResolver = null,
        Func<Task<TResult>>? pageFailedHandler = null,
        CancellationToken over = default)
    {
        using var open = new CancellationTokenSource();
        var closed = new TaskCompletionSource<bool>();
        Mediator.Subscribe<WebViewPanelClosed>(OnWebViewPanelClosed, open.Token);
        await using var gone = over.Register(() => Mediator.Raise(new CloseWebViewPanel()));
        try
        {
            options.Log($"Opening WebView for {options.ContextId} at {WebAddress.ForLog(widgetUrl)}");
            var polling = PollWhileOpenAsync(pollSource, options, open.Token);
            Mediator.Raise(new OpenWebViewPanel(widgetUrl, PushMode.InFront, sessionId, userCloseCondition, options.PageLoadScripts, options.SessionHandler));
            var hasFailed = await closed.Task;
            // An answer that is still on its way comes too late.
            open.Cancel();
            over.ThrowIfCancellationRequested();
            if (await polling is { } verdict)
                return resolver.ResolveFromPoll(verdict.Value, verdict.Message);
            if (notCancellableResolver is not null && classifyLatestStatus?.Invoke() == UnsettledStatusKind.NotCancellable)
                return await WaitForSettleAsync(pollSource, resolver, notCancellableResolver, options, over);
            if (hasFailed && pageFailedHandler is not null)
                return await pageFailedHandler();
            options.Log($"WebView closed by user before poll terminal — force-close for {options.ContextId}");
            return await forceCloseHandler.HandleForceCloseAsync(CancellationToken.None);
        }
        finally
        {
            open.Cancel();
        }

        void OnWebViewPanelClosed(WebViewPanelClosed evt)
        {
            if (evt.SessionId == sessionId)
                closed.TrySetResult(evt.HasFailed);
        }
    }

    // Answers what was final, or nothing when the page was closed first.
    static async Task<PollSnapshot<TTerminal>?> PollWhileOpenAsync(IWebViewPollSource<TTerminal> pollSource, WebViewPollingOptions options, CancellationToken open)
    {
        try
        {
            for (var attempt = 1; ; attempt++)
            {
                await Wait.Seconds(Polling.SecondsBefore(attempt), open);
                var snapshot = await pollSource.TryPollAsync(attempt, open);
                if (!snapshot.IsTerminal)
                    continue;
                options.Log($"Poll reached terminal {snapshot.Value} — closing WebView for {options.ContextId}");
                Mediator.Raise(new CloseWebViewPanel());
                return snapshot;
            }
        }
        catch (OperationCanceledException)
        {
            return null;
        }
    }

    static async Task<TResult> WaitForSettleAsync(
        IWebViewPollSource<TTerminal> pollSource, IWebViewPollResolver<TTerminal, TResult> resolver, Func<TResult> notCancellableResolver, WebViewPollingOptions options, CancellationToken over)
    {
        options.Log($"WebView closed by user on a transaction that can't be cancelled — waiting for it to settle ({options.ContextId})");
        var (attempt, end) = (0, Clock.Now + Polling.LongestAfterPage);
        while (attempt < MaxNotCancellablePollsAfterClose && Clock.Now < end)
        {
            await Wait.RealSeconds(Polling.SecondsBefore(++attempt), over);
            var snapshot = await pollSource.TryPollAsync(attempt, over);
            if (snapshot.IsTerminal)
                return resolver.ResolveFromPoll(snapshot.Value, snapshot.Message);
        }

        options.Log($"{options.ContextId} still not settled after {attempt} polls — ending without a cancel");
        return notCancellableResolver();
    }
}
