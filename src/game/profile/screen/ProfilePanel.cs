/*
 * Keeps the profile page in step with the player's model and with the withdrawal feature.
 * PlacedOnTop draws what is stored first and starts its requests without waiting for them;
 * PlayerDataChanged leads to ShowPlayer again. Whether the section is active decides if
 * verification and limits are asked for and if a guest sees the button for linking an account.
 */
namespace Game.Profile;

/// <summary>The player's own page: who he is, what he has, and what he has done.</summary>
public sealed partial class ProfilePanel : ScreenView
{
    const string WithdrawFeature = "withdraw_widget";

    [Inject] readonly IPlayerModel playerModel = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IFeaturesAvailabilityService features = null!;

    public override string BusinessName => "Profile";

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        ShowPlayer();
        history.UpdateCurrent();
        // A match that the player left counts once the others have ended it, as in the history.
        playerManager.RefreshProfile().Forget();
        AskAboutWithdrawals();
    }

    protected override void OnReady()
    {
        OpenOn<OpenProfile>();
        this.Listen<UserLoggedOut>(_ => history.Clear());
        // What changes is seen at once, as in the header.
        this.Listen<PlayerDataChanged>(_ => ShowPlayer());
        this.Listen<ShowDebugKYCSection>(_ => ShowWithdrawSection(true));
        this.Listen<HideDebugKYCSection>(_ => ShowWithdrawSection(false));
        features.OnFeatureAvailabilityChanged += OnFeatureAvailabilityChanged;
        // Called once by hand, so that the layout is right before the first change is reported.
        OnFeatureAvailabilityChanged();
        card.OpenEditPanelButton.Clicked += () => Mediator.Raise(new OpenEditProfile());
        linkAccountButton.Clicked += () => Mediator.Raise(new OpenRegisterAccountPanel());
    }

    /// <summary>
    /// The event holds a reference to the page and would go on calling it after its end.
    /// </summary>
    protected override void OnDestroy() => features.OnFeatureAvailabilityChanged -= OnFeatureAvailabilityChanged;

    void OnFeatureAvailabilityChanged() => ShowWithdrawSection(features.IsFeatureAvailable(WithdrawFeature));

    void AskAboutWithdrawals()
    {
        // A hidden section needs no answers, so the back end is left alone.
        if (!withdrawSection.Object.IsActive)
            return;
        withdrawSection.SetUpVerifiedState();
        withdrawSection.UpdateLimits().Forget();
    }

    void ShowPlayer()
    {
        card.UpdateValues(playerModel);
        // Without a balance the old amounts stay as they are.
        if (playerModel.Balance is { } balance)
            (balanceText.Text, bonusCashText.Text) = (Amount(balance.Cash, ItemCodes.Cash), Amount(balance.BonusCash, ItemCodes.BonusCash));
        // The main button of the section can lead a guest to the same panel, so this one is for
        // guests who do not see the section.
        linkAccountButton.Object.IsActive = playerModel.IsGuest && !withdrawSection.Object.IsActive;

        static string Amount(int amount, string code) => MoneyFormatResolver.Format(amount, code, FormatRequestSource.ProfilePanel);
    }
}
