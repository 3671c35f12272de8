/*
 * Asks the player to accept the privacy policy before the first login and remembers a yes on the
 * device. The controller of the sign-in form calls EnsureConfirmedAsync at every attempt; once
 * consent is stored it returns without a popup. The same pair of links fills both the question and
 * the disclaimer under the form.
 */
namespace Game.Session;

public interface IPolicyConsentInteractor
{
    /// <summary>Asks once; a player who declined is asked again at the next try.</summary>
    Task<bool> EnsureConfirmedAsync(CancellationToken token);

    Task<string> GetTermsDisclaimerTextAsync(CancellationToken token);
}

public static class PrivacyPolicyStorage
{
    const string HAS_CONFIRMED_PRIVACY_POLICY_KEY = "PrivacyPolicyStorage_HasConfirmed";

    public static bool HasConfirmedPrivacyPolicy
    {
        // Only a stored 1 counts as consent.
        get => Preferences.GetInt(HAS_CONFIRMED_PRIVACY_POLICY_KEY) == 1;
        set
        {
            Preferences.Set(HAS_CONFIRMED_PRIVACY_POLICY_KEY, value ? 1 : 0);
            Preferences.Save();
        }
    }
}

public sealed class PolicyConsentInteractor(IPopupController popupController, IGameLinksModel model) : IPolicyConsentInteractor
{
    public async Task<bool> EnsureConfirmedAsync(CancellationToken token)
    {
        if (PrivacyPolicyStorage.HasConfirmedPrivacyPolicy)
            return true;
        var accepted = await popupController.ShowQuestion(
            LocalizationService.Get(LocKeys.Settings.PrivacyPolicy),
            LocalizationService.Get(LocKeys.Policy.Text, await GetLinksAsync(token)),
            LocalizationService.Get(LocKeys.Policy.Confirm),
            LocalizationService.Get(LocKeys.Policy.Decline),
            highlightYes: true,
            yesIsLeft: false).WaitAsync(token);
        // A no is not stored, so the next attempt gets here again.
        if (accepted)
            PrivacyPolicyStorage.HasConfirmedPrivacyPolicy = true;
        return accepted;
    }

    public async Task<string> GetTermsDisclaimerTextAsync(CancellationToken token) =>
        LocalizationService.Get(LocKeys.Splash.TermsDisclaimer, await GetLinksAsync(token));

    /// <summary>
    /// Terms first, then privacy: the order fills the arguments of both texts. The token ends the
    /// waiting, not the request itself.
    /// </summary>
    async Task<object?[]> GetLinksAsync(CancellationToken token) =>
        [await model.GetAsync(LinkType.Terms).WaitAsync(token), await model.GetAsync(LinkType.Privacy).WaitAsync(token)];
}
