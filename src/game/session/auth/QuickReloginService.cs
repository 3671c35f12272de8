/*
 * Signs the last player in again when three ids agree: the one in LastSignInStorage, the one the
 * identity service holds and the one read from behind the sensor. Turning it on, by OfferAsync or
 * EnableAsync, goes through StoreAsync, which writes the biometric item first and the flag after
 * it. TryReloginAsync walks through the checks in ReloginAsync, which leave the sensor prompt and
 * the sign-in for last, and keeps the outcome in LastAttempt. Forget clears item and flag
 * together.
 */
namespace Game.Session;

/// <summary>
/// Keeps behind the phone's sensor whom the identity service knows here. A touch brings back that player and nobody else;
/// whatever speaks against it leads to the sign-in form.
/// </summary>
public sealed class QuickReloginService : IQuickReloginService
{
    const string BIOMETRIC_KEY = "quick_relogin";

    // The player looks at the splash meanwhile.
    static readonly TimeSpan IdentityLimit = TimeSpan.FromSeconds(10);

    readonly IAuthService authService;
    readonly IBiometricStore biometrics;
    readonly IPopupController popupController;

    public QuickReloginService(IAuthService authService, IBiometricStore biometrics, IPopupController popupController, CancellationToken ended)
    {
        (this.authService, this.biometrics, this.popupController) = (authService, biometrics, popupController);
        Mediator.Subscribe<OpenLogOut>(OnLogOut, ended);
    }

    public string LastAttempt { get; private set; } = "none yet";

    /// <summary>
    /// Looser than OfferAsync and EnableAsync, which insist on Available: in any state between the
    /// two this is true while EnableAsync still answers BiometricsUnavailable.
    /// </summary>
    public bool IsAvailable => LastSignIn is not null && biometrics.Availability != BiometricAvailability.Unavailable;

    public bool IsEnabled => LastSignIn is { QuickReloginEnabled: true };

    public string BiometricName => biometrics.Kind switch
    {
        BiometricKind.TouchId => "Touch ID",
        BiometricKind.FaceId => "Face ID",
        _ => LocalizationService.Get(LocKeys.Splash.QuickLoginBiometrics),
    };

    /// <summary>
    /// Read from storage on every use, so a new sign-in or a sign-out counts at once. A guest's
    /// record gives null here, which closes the offer and EnableAsync to him.
    /// </summary>
    static LastSignIn? LastSignIn => LastSignInStorage.TryGet(out var last) && IsEligible(last.Provider) ? last : null;

    public async Task<bool> TryReloginAsync(CancellationToken token)
    {
        (var success, LastAttempt) = await ReloginAsync(token);
        Debug.LogInfo("[AUTH] Quick re-login: " + LastAttempt);
        return success;
    }

    public async Task OfferAsync(CancellationToken token)
    {
        // Both flags must be false. After "not now" they are false and true, so the question stays
        // away; after Forget(answered: false) both are false and it comes again.
        if (LastSignIn is not { QuickReloginEnabled: false, QuickReloginOfferAnswered: false } last || biometrics.Availability != BiometricAvailability.Available)
            return;
        var wants = await popupController.ShowQuestion(
            LocalizationService.Get(LocKeys.Splash.QuickLoginOfferTitle),
            LocalizationService.Get(LocKeys.Splash.QuickLoginOfferText, BiometricName),
            LocalizationService.Get(LocKeys.Splash.QuickLoginEnable, BiometricName),
            LocalizationService.Get(LocKeys.Splash.QuickLoginNotNow),
            highlightYes: true, yesIsLeft: false).WaitAsync(token);
        // A "no" and a dismissed sensor prompt both end as Cancelled and are saved as an answer.
        // Other failures save nothing, so the next call asks again; success has been saved by
        // StoreAsync already.
        var code = wants ? await StoreAsync(last, token) : BiometricResultCode.Cancelled;
        if (code == BiometricResultCode.Cancelled)
            LastSignInStorage.SaveQuickReloginChoice(enabled: false, answered: true);
    }

    public async Task<QuickReloginEnableResult> EnableAsync(CancellationToken token)
    {
        if (LastSignIn is not { } last)
            return QuickReloginEnableResult.NotAvailable;
        if (biometrics.Availability != BiometricAvailability.Available)
            return QuickReloginEnableResult.BiometricsUnavailable;
        return await StoreAsync(last, token) switch
        {
            BiometricResultCode.Success => QuickReloginEnableResult.Enabled,
            BiometricResultCode.Cancelled => QuickReloginEnableResult.Cancelled,
            BiometricResultCode.Unavailable => QuickReloginEnableResult.BiometricsUnavailable,
            _ => QuickReloginEnableResult.Failed,
        };
    }

    /// <summary>
    /// Counting this as an answer keeps OfferAsync from asking again for the same player;
    /// EnableAsync can still turn it on.
    /// </summary>
    public void Disable() => Forget(answered: true);

    // Guests have nothing to prove who they are with.
    static bool IsEligible(LogInType provider) => provider is LogInType.Google or LogInType.Apple;

    async Task<(bool Success, string Outcome)> ReloginAsync(CancellationToken token)
    {
        // Asks the storage itself instead of LastSignIn, so that the outcome can tell a missing
        // record from a guest's.
        if (!LastSignInStorage.TryGet(out var last))
            return (false, "skipped: no last sign-in");
        if (!IsEligible(last.Provider))
            return (false, $"skipped: not available for {last.Provider}");
        if (!last.QuickReloginEnabled)
            return (false, "skipped: turned off");
        // Leaves item and flag alone, so quick re-login works again once the sensor is available.
        if (biometrics.Availability is not BiometricAvailability.Available and var availability)
            return (false, $"skipped: biometrics {availability}");
        // Looked up before the prompt, so that nobody is asked for a touch that could not sign him
        // in. A null user never matches, since TryGet lets no empty id through.
        var user = await FindUserAsync(token);
        if (user?.UserId != last.HostedUserId)
            return (false, "skipped: the identity service no longer holds the last signed-in user, or is away");

        var read = await biometrics.ReadAsync(BIOMETRIC_KEY, Texts(LocKeys.Splash.QuickLoginPromptReason), token);
        // These cases would fail again next time, so the choice is cleared and may be offered
        // anew. A prompt that ends as Cancelled is not among them: it falls through to the next
        // check and leaves quick re-login on.
        if (read.Success ? read.Value != last.HostedUserId : read.Code is BiometricResultCode.Invalidated or BiometricResultCode.NotFound)
        {
            Forget(answered: false);
            return (false, read.Success
                ? "biometric item belongs to another user: turned off"
                : $"prompt {read.Code}: turned off, offered again after a login");
        }

        if (!read.Success)
            return (false, $"prompt {read.Code}");
        var login = await authService.ReloginAsync(last.Provider, user);
        return (login.Success, login.Success ? $"signed in as {last.Provider}" : "backend login failed: " + login.ErrorMessage);
    }

    async Task<IHostedUser?> FindUserAsync(CancellationToken token)
    {
        // Only the time limit becomes null. Cancellation through the token passes on to the caller
        // of TryReloginAsync, and LastAttempt then keeps its earlier text.
        try
        {
            return await authService.GetSignedInHostedUserAsync().WaitAsync(IdentityLimit, Clock.Real, token);
        }
        catch (TimeoutException)
        {
            return null;
        }
    }

    async Task<BiometricResultCode> StoreAsync(LastSignIn last, CancellationToken token)
    {
        // The flag follows only a successful store; set without an item, it would lead the next
        // try to NotFound and be turned off again.
        var stored = await biometrics.StoreAsync(BIOMETRIC_KEY, last.HostedUserId, Texts(LocKeys.Splash.QuickLoginEnableReason), token);
        if (stored.Success)
            LastSignInStorage.SaveQuickReloginChoice(enabled: true, answered: true);
        else if (stored.Code != BiometricResultCode.Cancelled)
            Debug.LogWarning($"[AUTH] Quick re-login could not be turned on: {stored.Code}");
        return stored.Code;
    }

    void Forget(bool answered)
    {
        biometrics.Delete(BIOMETRIC_KEY);
        LastSignInStorage.SaveQuickReloginChoice(enabled: false, answered);
    }

    // After an expired session the touch is what brings the player back.
    void OnLogOut(OpenLogOut request)
    {
        // Only the biometric item goes here; SignOutSequence deletes the record in
        // LastSignInStorage.
        if (request.Reason == LogOutReason.UserRequest)
            biometrics.Delete(BIOMETRIC_KEY);
    }

    static BiometricPromptTexts Texts(string reason) => new(
        LocalizationService.Get(LocKeys.Splash.QuickLoginPromptTitle), LocalizationService.Get(reason), LocalizationService.Get(LocKeys.Shared.Cancel));
}
