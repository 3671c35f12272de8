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
            LocalizationService.Get("settings_privacy_policy"),
            LocalizationService.Get("policy_text", await GetLinksAsync(token)),
            LocalizationService.Get("policy_confirm"),
            LocalizationService.Get("policy_decline"),
            highlightYes: true,
            yesIsLeft: false).WaitAsync(token);
        if (accepted)
            PrivacyPolicyStorage.HasConfirmedPrivacyPolicy = true;
        return accepted;
    }

    public async Task<string> GetTermsDisclaimerTextAsync(CancellationToken token) =>
        LocalizationService.Get("splash_terms_disclaimer", await GetLinksAsync(token));

    async Task<object?[]> GetLinksAsync(CancellationToken token) =>
        [await model.GetAsync(LinkType.Terms).WaitAsync(token), await model.GetAsync(LinkType.Privacy).WaitAsync(token)];
}
