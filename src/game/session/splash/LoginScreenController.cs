/*
 * Turns clicks on the sign-in form and events of the nickname step into one LoginOutcome for the
 * caller. Both ways of showing the form start the same attempt loop, in which a click leads
 * through the policy consent, the login, the maintenance gate and the loading of the player's
 * data. The nickname step can also be entered directly, for a restored session that has no
 * nickname yet. Waits end by cancellation of the caller's token; other errors inside an attempt
 * are shown, and the loop waits for another click.
 */
namespace Game.Session;

public interface ILoginScreenController
{
    void ResetView();

    Task<LoginOutcome> ShowLoginFormAsync(CancellationToken token);

    /// <summary>Shows the form again over a splash that stands already.</summary>
    Task<LoginOutcome> RefreshLoginFormAsync(CancellationToken token);

    Task<LoginOutcome> ShowUsernameStepAsync(CancellationToken token);
}

/// <summary>Waits until the player has signed in and, where needed, picked a nickname. There is always another try.</summary>
public sealed class LoginScreenController(
    ILoginScreenView view,
    ISplashScreenView splash,
    ISessionInteractor sessionInteractor,
    IMaintenanceGateInteractor maintenanceGate,
    ILoginInteractor loginInteractor,
    IUsernameInteractor usernameInteractor,
    IPolicyConsentInteractor policyConsentInteractor,
    IPopupController popupController) : ILoginScreenController
{
    const float FRESH_SHOW_DURATION = 0.3f, LAST_STAGE_SHOW_DURATION = 0.2f;

    public void ResetView() => view.ResetLayout();

    public async Task<LoginOutcome> ShowLoginFormAsync(CancellationToken token)
    {
        // The links may take long, or never come: the form does not wait for them.
        SetTermsAsync(token).Forget();
        // Started before the form fades in: the loop runs up to its first wait at once, so it
        // already listens when the first click can come. Its result is awaited only after the form
        // has appeared.
        var attempts = RunAttemptLoopAsync(token);
        await view.ShowFormAsync(FRESH_SHOW_DURATION, null).WaitAsync(token);
        return await attempts;
    }

    public async Task<LoginOutcome> RefreshLoginFormAsync(CancellationToken token)
    {
        // A session that ends during the start leads here without the form having been seen before.
        SetTermsAsync(token).Forget();
        var attempts = RunAttemptLoopAsync(token);
        await view.ShowFormAsync(LAST_STAGE_SHOW_DURATION, splash.PlayLastStageAsync).WaitAsync(token);
        return await attempts;
    }

    public async Task<LoginOutcome> ShowUsernameStepAsync(CancellationToken token)
    {
        var name = usernameInteractor.PrefillUsername();
        await view.ShowUsernamePanelAsync(name).WaitAsync(token);
        // The first of the two events decides, as TrySetResult ignores later ones. The handlers
        // come off in the finally block, so a cancelled wait leaves none behind on the interactor.
        var ended = new TaskCompletionSource<LoginOutcome>();
        usernameInteractor.UsernameSaved += Saved;
        usernameInteractor.SessionLost += Lost;
        try
        {
            return await ended.Task.WaitAsync(token);
        }
        finally
        {
            usernameInteractor.UsernameSaved -= Saved;
            usernameInteractor.SessionLost -= Lost;
        }

        void Saved() => ended.TrySetResult(LoginOutcome.LoggedIn);

        void Lost() => ended.TrySetResult(LoginOutcome.SessionLost);
    }

    async Task SetTermsAsync(CancellationToken token) => view.SetTermsText(await policyConsentInteractor.GetTermsDisclaimerTextAsync(token));

    async Task<LoginOutcome> RunAttemptLoopAsync(CancellationToken token)
    {
        // One pass handles one click. Nothing listens to ClickLogin while an attempt runs, so
        // clicks during that time are dropped and not queued.
        while (true)
        {
            var type = await WaitForClickAsync(token);
            try
            {
                if (!await policyConsentInteractor.EnsureConfirmedAsync(token))
                    continue;
                var resolution = await loginInteractor.LoginAsync(type);
                // LoginAsync takes no token, so a sequence cancelled meanwhile is noticed only
                // here, before its result can open anything.
                token.ThrowIfCancellationRequested();
                if (resolution.Success)
                    return await ResolveAfterLoginAsync(token);
                if (!resolution.HandledError)
                    popupController.ShowInfo(resolution.ErrorMessage, null, null).Forget();
            }
            catch (Exception e) when (e is not OperationCanceledException || !token.IsCancellationRequested)
            {
                // Reached by a cancellation too, if it did not come from this token, such as a
                // request that gave up by itself. LoginInteractor leaves the indicator on after a
                // success, so an error in the steps after it has to bring the form back here.
                Debug.LogException(e);
                view.SetLoginInProgress(false);
                popupController.ShowInfo(LocalizationService.Get(LocKeys.Shared.GenericError), null, null).Forget();
            }
        }
    }

    async Task<LoginOutcome> ResolveAfterLoginAsync(CancellationToken token)
    {
        await maintenanceGate.WaitUntilAvailableAsync(token);
        // The data is asked for only once the gate is open. This call takes no token either, hence
        // the check after it.
        var outcome = await sessionInteractor.ResolveCurrentSessionAsync();
        token.ThrowIfCancellationRequested();
        return outcome switch
        {
            SessionOutcome.NeedsUsername => await ShowUsernameStepAsync(token),
            SessionOutcome.SessionLost => LoginOutcome.SessionLost,
            SessionOutcome.LoadFailed => LoginOutcome.LoadFailed,
            _ => LoginOutcome.LoggedIn,
        };
    }

    async Task<LogInType> WaitForClickAsync(CancellationToken token)
    {
        var clicked = new TaskCompletionSource<LogInType>();
        view.ClickLogin += Clicked;
        try
        {
            return await clicked.Task.WaitAsync(token);
        }
        finally
        {
            view.ClickLogin -= Clicked;
        }

        void Clicked(LogInType type) => clicked.TrySetResult(type);
    }
}
