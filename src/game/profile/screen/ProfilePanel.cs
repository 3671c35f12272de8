namespace Game.Profile;

/// <summary>The player's own page: who he is, what he has, and what he has done.</summary>
public sealed partial class ProfilePanel : ScreenView
{
    [Inject] readonly IPlayerModel playerModel = null!;

    public override string BusinessName => "Profile";

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        ApplyUpdatedValues();
        history.UpdateCurrent();
    }

    protected override void OnReady()
    {
        OpenOn<OpenProfile>();
        this.Listen<UserLoggedOut>(_ => history.Clear());
        card.OpenEditPanelButton.Clicked += () => Mediator.Raise(new OpenEditProfile());
        linkAccountButton.Clicked += () => Mediator.Raise(new OpenRegisterAccountPanel());
    }

    void ApplyUpdatedValues()
    {
        card.UpdateValues(playerModel);
        if (playerModel.Balance is { } balance)
            ApplyUpdatedCurrency(Amount(balance.Cash, ItemCodes.Cash), Amount(balance.BonusCash, ItemCodes.BonusCash));
        linkAccountButton.Object.IsActive = playerModel.IsGuest;

        static string Amount(int amount, string code) => MoneyFormatResolver.Format(amount, code, FormatRequestSource.ProfilePanel);
    }
}
