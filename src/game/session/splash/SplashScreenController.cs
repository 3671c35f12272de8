/*
 * Drives the start as a sequence of which one runs at a time. Each new run, and each return to the
 * sign-in form, cancels the one before through NewSequence and carries the new token through its
 * waits. A run restores the session behind the loading bar, then activates the game, asks for a
 * nickname, shows the form or offers a retry. Activation is not tied to the token and outlives the
 * run; log-outs that arrive meanwhile are kept in flags and handled when it ends. Configure must
 * come before StartSequenceAsync.
 */
namespace Game.Session;

/// <summary>
/// The way from the first frame to the arena: permissions, checks, session or sign-in, the player's data. Whatever fails
/// on the way ends at the arena, at the sign-in form or at a dialog with another try.
/// </summary>
public sealed class SplashScreenController(
    ISplashScreenView view,
    ILoadingBarView loadingBarView,
    ILoginScreenController loginScreenController,
    ISessionInteractor sessionInteractor,
    IPostLoginActivationInteractor activationInteractor,
    IMaintenanceGateInteractor maintenanceGate,
    IPopupController popupController,
    IPlayerBehaviorAnalytics analytics,
    IStartupPermissions startupPermissions,
    IAttributionStartup attributionStartup,
    CancellationToken ended) : IDisposable
{
    Func<bool> isPanelOpen = null!;
    Task startupChecks = null!, splashVisible = null!;

    readonly Latest sequence = new();
    /// <summary>
    /// The first says that a run from the first frame is under way, not the form shown in place.
    /// The second lasts from the start of the activation until the game is revealed or has failed.
    /// The other two keep a log-out or a lost session until that phase is over.
    /// </summary>
    bool isStartupSequenceRunning, isActivating, pendingLogoutDuringActivation, wasSessionLostInRun;

    // Why the player is out, until the form has said so.
    LogOutReason? reason;

    /// <summary>The splash must come back in front, and begin anew.</summary>
    public event Action<PushMode>? ReopenRequested;

    public event Action? CloseRequested;

    /// <summary>
    /// The two tasks are awaited by every run, also by a retry; once completed they hold nothing
    /// up.
    /// </summary>
    public void Configure(Func<bool> panelOpen, Task checks, Task visible)
    {
        (isPanelOpen, startupChecks, splashVisible) = (panelOpen, checks, visible);
        loadingBarView.SetProgressTextFormatter(percent => LocalizationService.Get(LocKeys.Splash.LoadingPercent, percent));
        Mediator.Subscribe<OpenLogOut>(OnLogoutRequested, ended);
    }

    public Task StartSequenceAsync() => RunStartupSequenceAsync(true);

    public void ResetView()
    {
        CancelSequence();
        view.ResetLayout();
        loginScreenController.ResetView();
    }

    public void Dispose() => CancelSequence();

    CancellationToken NewSequence()
    {
        CancelSequence();
        return sequence.Start();
    }

    /// <summary>Whatever runs ends without a word; the picture stays.</summary>
    public void CancelSequence()
    {
        // The flags are cleared here because the cancelled run leaves them alone: its finally
        // block sees its own token cancelled and does nothing.
        isStartupSequenceRunning = wasSessionLostInRun = false;
        loadingBarView.KillProgressTween();
        sequence.Stop();
    }

    /// <summary>
    /// With replayIntro the form is reset and the artwork bounces again; without it only the bar
    /// goes back to 0. The first start uses true, a failed restore false.
    /// </summary>
    async Task RunStartupSequenceAsync(bool replayIntro)
    {
        var token = NewSequence();
        isStartupSequenceRunning = true;
        try
        {
            if (replayIntro)
            {
                loginScreenController.ResetView();
                view.StartBounce();
            }
            else
            {
                loadingBarView.ResetLoadingBar();
            }

            await splashVisible.WaitAsync(token);
            await startupPermissions.RunAsync(token, WaitForIntroAsync);
            await attributionStartup.RunAsync(token);
            await RestoreOrSignInAsync(token);
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
        }
        catch (Exception e)
        {
            Debug.LogException(e);
            // Not awaited, so that the finally block ends the run while the dialog still stands. A
            // log-out can then lead to the form at once.
            if (!token.IsCancellationRequested)
                HandleStartupErrorAsync(token, false).Forget();
        }
        finally
        {
            // A cancelled run may already have a successor, whose flags must not be touched.
            if (!token.IsCancellationRequested)
            {
                isStartupSequenceRunning = false;
                // HandleMissingSession could not show the form during the run, so it is shown now.
                if (wasSessionLostInRun)
                    RefreshLoginFormInPlaceAsync().Forget();
            }
        }
    }

    async Task RestoreOrSignInAsync(CancellationToken token)
    {
        // Gives 9 to 15, as the upper bound is excluded. The next section starts from the same
        // number, so the bar does not jump.
        var ceiling = Random.Shared.Next(9, 16);
        var restored = await loadingBarView.PlaySectionAsync(0, ceiling, StartupSequenceTiming.SIGNING_IN_MIN_DURATION, RestoreSessionAfterStartupChecksAsync(token), token);
        if (restored)
        {
            var session = await loadingBarView.PlaySectionAsync(
                ceiling, StartupSequenceTiming.LOADING_PROFILE_CEILING, StartupSequenceTiming.LOADING_PROFILE_MIN_DURATION, sessionInteractor.ResolveCurrentSessionAsync(), token);
            Debug.LogInfo($"[SplashScreen] The session is back: {session}");
            await HandleProfileLoadResultAsync(session, token);
        }
        else if (sessionInteractor.HasValidSessionTokens())
        {
            // The restore failed but the tokens are still there, so the session may yet be good:
            // the player gets a retry and not the sign-in form.
            await HandleStartupErrorAsync(token, false);
        }
        else
        {
            await FinishBarSectionAsync(ceiling, StartupSequenceTiming.TERMINAL_MIN_DURATION, token);
            view.FadeOutContentAsync(0.3f);
            TellWhySignedOut();
            await HandleLoginOutcomeAsync(await loginScreenController.ShowLoginFormAsync(token), token);
        }
    }

    Task WaitForIntroAsync(CancellationToken token) => view.WaitForBounceAsync().WaitAsync(token);

    async Task FinishBarSectionAsync(int from, float duration, CancellationToken token)
    {
        // The fade-out must come last and be awaited: it makes IsVisible false, and
        // RevealGameScreenAndCloseAsync waits for that during a run.
        await loadingBarView.AnimateSectionAsync(from, 100, duration, token);
        await WaitForIntroAsync(token);
        await loadingBarView.FadeOutLoadingBarAsync(0.2f).WaitAsync(token);
    }

    async Task<bool> RestoreSessionAfterStartupChecksAsync(CancellationToken token)
    {
        // Side by side: a back end that is away is waited for once.
        await Task.WhenAll(startupChecks, maintenanceGate.WaitUntilAvailableAsync(token)).WaitAsync(token);
        if (await sessionInteractor.TryRestoreSessionAsync().WaitAsync(token))
            return true;
        // Quick relogin is tried only when the tokens are gone. With tokens left this returns
        // false, and the caller takes that for an error.
        return !sessionInteractor.HasValidSessionTokens() && await sessionInteractor.TryQuickReloginAsync(token);
    }

    async Task HandleProfileLoadResultAsync(SessionOutcome session, CancellationToken token)
    {
        const int at = StartupSequenceTiming.LOADING_PROFILE_CEILING;
        switch (session)
        {
            case SessionOutcome.LoggedIn:
                // After the cap the bar moves on while the activation continues by itself.
                await loadingBarView.PlaySectionAsync(
                    at, StartupSequenceTiming.CONNECTING_CEILING, StartupSequenceTiming.CONNECTING_MIN_DURATION, StartGameActivationAsync(), StartupSequenceTiming.ConnectingSignalCap, token);
                await FinishBarSectionAsync(StartupSequenceTiming.CONNECTING_CEILING, StartupSequenceTiming.READY_MIN_DURATION, token);
                break;
            case SessionOutcome.NeedsUsername:
                await FinishBarSectionAsync(at, StartupSequenceTiming.TERMINAL_MIN_DURATION, token);
                await HandleLoginOutcomeAsync(await loginScreenController.ShowUsernameStepAsync(token), token);
                break;
            case SessionOutcome.LoadFailed:
                await HandleStartupErrorAsync(token, false);
                break;
            default:
                await FinishBarSectionAsync(at, StartupSequenceTiming.TERMINAL_MIN_DURATION, token);
                HandleMissingSession();
                break;
        }
    }

    async Task HandleLoginOutcomeAsync(LoginOutcome outcome, CancellationToken token)
    {
        switch (outcome)
        {
            case LoginOutcome.LoggedIn:
                // Why somebody was out before says nothing of this session.
                reason = null;
                await OfferQuickReloginAsync(token);
                // The player may have taken his time.
                if (sessionInteractor.HasValidSessionTokens())
                    StartGameActivationAsync().Forget();
                else
                    HandleMissingSession();
                break;
            case LoginOutcome.SessionLost:
                HandleMissingSession();
                break;
            default:
                // Only LoadFailed gets here. The sign-in form has been in front by then, so the
                // retry replays the intro.
                await HandleStartupErrorAsync(token, true);
                break;
        }
    }

    async Task OfferQuickReloginAsync(CancellationToken token)
    {
        try
        {
            await sessionInteractor.OfferQuickReloginAsync(token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Quick relogin is an extra: its failure is logged and the activation follows all the
            // same. A cancellation passes through.
            Debug.LogException(e);
        }
    }

    async Task StartGameActivationAsync()
    {
        // Stays true after this method has ended, as the reveal still belongs to the activation.
        // The reveal or HandleActivationError clears it.
        isActivating = true;
        try
        {
            analytics.Track_SessionStart();
            await activationInteractor.ActivateAsync();
            // Not awaited, because the reveal waits for the bar to vanish, and the bar vanishes
            // only after the section that awaits this method. Awaiting it would use up the whole
            // cap.
            RevealGameScreenAndCloseAsync().Forget();
        }
        catch (Exception e)
        {
            HandleActivationError(e);
        }
    }

    async Task RevealGameScreenAndCloseAsync()
    {
        try
        {
            // Passes at once when no run is under way, for example after a sign-in on the
            // refreshed form, where no bar has to finish.
            await Wait.Until(() => !(loadingBarView.IsVisible && isStartupSequenceRunning));
            await activationInteractor.RevealGameScreenAsync();
        }
        catch (Exception e)
        {
            HandleActivationError(e);
            return;
        }

        // Copied before the flags are cleared, and cleared before the events, so that whoever
        // reacts to them finds the activation over.
        var loggedOut = pendingLogoutDuringActivation;
        isActivating = pendingLogoutDuringActivation = false;
        Debug.LogInfo($"[SplashScreen] The game is open{(loggedOut ? ", but the player has left" : "")}");
        if (loggedOut)
            ReopenRequested?.Invoke(PushMode.InFront);
        else
            CloseRequested?.Invoke();
    }

    /// <summary>
    /// A log-out during the activation wins over the error: the splash reopens instead of offering
    /// a retry. Otherwise a new sequence starts, which cancels what is left of the run and ties the
    /// dialog to a fresh token.
    /// </summary>
    void HandleActivationError(Exception error)
    {
        Debug.LogException(error);
        var loggedOut = pendingLogoutDuringActivation;
        isActivating = pendingLogoutDuringActivation = false;
        if (loggedOut)
            ReopenRequested?.Invoke(PushMode.InFront);
        else
            HandleStartupErrorAsync(NewSequence(), true).Forget();
    }

    void HandleMissingSession()
    {
        // A run passes over log-outs, its own too: the form comes when it has ended.
        wasSessionLostInRun = isStartupSequenceRunning;
        // Whoever ends a session says why himself.
        if (reason is null)
            Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
    }

    async Task HandleStartupErrorAsync(CancellationToken token, bool replayIntro)
    {
        Debug.LogInfo("[SplashScreen] The start has failed; the player may try again");
        await popupController.ShowInfoAndWait(
            LocalizationService.Get(LocKeys.Shared.GenericError), LocalizationService.Get(LocKeys.Network.ServerIssue), LocalizationService.Get(LocKeys.Network.Retry)).WaitAsync(token);
        // Not awaited: the new run cancels the token of the run that may have called this, and
        // that one should end without waiting for its successor.
        RunStartupSequenceAsync(replayIntro).Forget();
    }

    /// <summary>
    /// The order of the cases matters. An activation only takes note, a run ignores the message
    /// beyond its reason, an open panel shows the form in place, and a closed one is reopened. A
    /// UserRequest is not overwritten: if SessionExpired follows it, the player is not told that
    /// the session expired.
    /// </summary>
    void OnLogoutRequested(OpenLogOut message)
    {
        Debug.LogInfo($"[SplashScreen] Log-out: {message.Reason}");
        // Whoever leaves by himself needs no other one.
        if (reason != LogOutReason.UserRequest)
            reason = message.Reason;
        if (isActivating)
            pendingLogoutDuringActivation = true;
        else if (isStartupSequenceRunning)
            return;
        else if (isPanelOpen())
            RefreshLoginFormInPlaceAsync().Forget();
        else
            ReopenRequested?.Invoke(PushMode.InFront);
    }

    async Task RefreshLoginFormInPlaceAsync()
    {
        // Does not set isStartupSequenceRunning, so a log-out while the form stands starts it
        // afresh and is not passed over.
        var token = NewSequence();
        TellWhySignedOut();
        await HandleLoginOutcomeAsync(await loginScreenController.RefreshLoginFormAsync(token), token);
    }

    void TellWhySignedOut()
    {
        if (reason == LogOutReason.SessionExpired)
            popupController.ShowInfo(LocalizationService.Get(LocKeys.Splash.SessionExpired), null, null).Forget();
        // Cleared for every reason, told or not; HandleMissingSession raises a log-out only while
        // this is null.
        reason = null;
    }
}
