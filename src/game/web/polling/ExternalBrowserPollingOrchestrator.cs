namespace Game.Web;

/// <summary>
/// Shows a page outside of the game and asks the back end meanwhile what has become of it. A player who comes back before
/// it is over is asked once whether he wants to stop it, unless it is too late for that.
/// </summary>
public sealed class ExternalBrowserPollingOrchestrator<TTerminal, TResult>
    where TTerminal : struct
{
    const int MaxUnknownStatusPollsBeforeAsking = 3, MaxNotCancellablePollsAfterReturn = 4;

    /// <param name="userCloseCondition">Asks the player whether to stop; without it his return does.</param>
    /// <param name="leftPendingResolver">The result when he does not want that.</param>
    /// <param name="notCancellableResolver">The result when it is too late to stop and still not over.</param>
    /// <param name="openFailedHandler">The result when the page could not be shown, from the reason.</param>
    /// <param name="over">Ends the flow without a result.</param>
    public async Task<TResult> ExecuteAsync(
        string url,
        Func<CancellationToken, Task<bool>>? userCloseCondition,
        IWebViewPollSource<TTerminal> pollSource,
        IWebViewPollResolver<TTerminal, TResult> resolver,
        IWebViewForceCloseHandler<TResult> forceCloseHandler,
        Func<TResult> leftPendingResolver,
        Func<UnsettledStatusKind> classifyLatestStatus,
        Func<TResult> notCancellableResolver,
        Func<string, Task<TResult>> openFailedHandler,
        IExternalBrowserSession browser,
        WebViewPollingOptions options,
        CancellationToken over = default)
    {
        using var player = new ResumeWatcher(browser);
        options.Log($"Opening browser for {options.ContextId} at {WebAddress.ForLog(url)}");
        try
        {
            // While the page has the player, the game waits behind it on a clock of its own.
            using var page = LoadingScreen.Lift();
            using var spinner = LoadingScreen.Show();
            player.Open(url);
            var pollsAfterReturn = 0;
            for (var attempt = 1; ; attempt++)
            {
                // Whoever comes back wants to know at once; then the polls keep their pauses.
                await player.WaitAsync(Polling.SecondsBefore(attempt), endsWithReturn: pollsAfterReturn == 0, over);
                if (player.OpenFailureReason is { } reason)
                {
                    options.Log($"Browser could not open the page for {options.ContextId} ({reason})");
                    return await openFailedHandler(reason);
                }

                var returnedBeforePoll = player.HasResumed;
                var poll = pollSource.TryPollAsync(attempt, over);
                await Wait.Until(() => poll.IsCompleted || player.HasWaited, over);
                var snapshot = poll.IsCompleted ? await poll : PollSnapshot<TTerminal>.Continue();
                if (snapshot.IsTerminal)
                {
                    options.Log($"Poll reached terminal {snapshot.Value} for {options.ContextId}");
                    return resolver.ResolveFromPoll(snapshot.Value, snapshot.Message);
                }

                if (!returnedBeforePoll)
                    continue;
                page.Dispose();
                spinner.Dispose();
                var status = classifyLatestStatus();
                if (status == UnsettledStatusKind.Cancellable)
                    break;
                pollsAfterReturn++;
                if (status == UnsettledStatusKind.NotCancellable && (pollsAfterReturn >= MaxNotCancellablePollsAfterReturn || player.HasWaited))
                {
                    options.Log($"{options.ContextId} still not settled after {pollsAfterReturn} polls and can't be cancelled — ending without the question");
                    return notCancellableResolver();
                }

                if (status == UnsettledStatusKind.Unknown && (pollsAfterReturn >= MaxUnknownStatusPollsBeforeAsking || player.HasWaited))
                {
                    options.Log($"Status of {options.ContextId} still unknown after {pollsAfterReturn} polls — asking anyway");
                    break;
                }

                options.Log($"Player is back but {options.ContextId} is {status} — polling again");
            }

            options.Log($"Player returned to the app before a terminal status for {options.ContextId}");
            if (userCloseCondition is not null && !await userCloseCondition(over))
            {
                options.Log($"Player declined the cancel — leaving {options.ContextId} pending");
                return leftPendingResolver();
            }

            options.Log($"Player confirmed cancel — force-close for {options.ContextId}");
            return await forceCloseHandler.HandleForceCloseAsync(CancellationToken.None);
        }
        finally
        {
            browser.Close();
        }
    }

    /// <summary>Remembers what the browser has reported.</summary>
    sealed class ResumeWatcher : IDisposable
    {
        readonly IExternalBrowserSession browser;
        double returnedAt = double.PositiveInfinity;

        public ResumeWatcher(IExternalBrowserSession browser)
        {
            this.browser = browser;
            browser.AppResumed += OnAppResumed;
            browser.OpenFailed += OnOpenFailed;
        }

        public bool HasResumed => Clock.Now >= returnedAt;

        /// <summary>Since his return, and long enough.</summary>
        public bool HasWaited => Clock.Now >= returnedAt + Polling.LongestAfterPage;

        public string? OpenFailureReason { get; private set; }

        public void Open(string url)
        {
            try
            {
                browser.OpenUrl(url);
            }
            catch (Exception e)
            {
                // An order must not stay open because nobody has seen its page.
                Debug.LogWarning($"The browser could not be started: {e}");
                OnOpenFailed(e.Message);
            }

            // Nobody comes back before he has left.
            returnedAt = double.PositiveInfinity;
        }

        public Task WaitAsync(double seconds, bool endsWithReturn, CancellationToken over)
        {
            var end = Clock.Now + seconds;
            return Wait.Until(() => Clock.Now >= end || OpenFailureReason is not null || endsWithReturn && HasResumed, over);
        }

        public void Dispose()
        {
            browser.AppResumed -= OnAppResumed;
            browser.OpenFailed -= OnOpenFailed;
        }

        void OnAppResumed() => returnedAt = Math.Min(returnedAt, Clock.Now);

        void OnOpenFailed(string reason) => OpenFailureReason = reason;
    }
}
