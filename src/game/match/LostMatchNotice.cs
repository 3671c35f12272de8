namespace Game.Match;

/// <summary>Tells a player that his match could not go on, and what became of his entry.</summary>
public sealed class LostMatchNotice(IPopupController popupController, IPlayerManager playerManager, IMaintenanceService maintenance)
{
    static readonly TimeSpan LongestLook = TimeSpan.FromSeconds(3);

    // With as much in his purse the player has lost nothing.
    int wholePurse;

    /// <param name="isPaid">The entry has left the purse already.</param>
    public void BeginMatch(bool isPaid) => wholePurse = Funds() + (isPaid ? 1 : 0);

    /// <param name="why">The key of the title.</param>
    public async Task TellAsync(string why)
    {
        // Its screen says it already.
        if (maintenance.IsActive)
            return;
        if (await IsEntryBackAsync())
        {
            await popupController.ShowInfo(LocalizationService.Get(LocKeys.Match.EntryBack), LocalizationService.Get(why), null);
            return;
        }

        var wantsSupport = await popupController.ShowQuestion(
            LocalizationService.Get(why),
            LocalizationService.Get(LocKeys.Network.PleaseContactSupport),
            LocalizationService.Get(LocKeys.Network.OpenSupport),
            LocalizationService.Get(LocKeys.Popup.Okay),
            highlightYes: false,
            yesIsLeft: false);
        if (wantsSupport)
            Mediator.Raise(new OpenSupportPanel(PushMode.InFront));
    }

    async Task<bool> IsEntryBackAsync()
    {
        try
        {
            await playerManager.RefreshBalanceModel().WaitAsync(LongestLook, Clock.Real);
        }
        catch (TimeoutException)
        {
            return false;
        }

        return Funds() >= wholePurse;
    }

    int Funds() => playerManager.ModelReadonly.Balance is { } balance ? balance.Gems + balance.TotalCash : 0;
}
