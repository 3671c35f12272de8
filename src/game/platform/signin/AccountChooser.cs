namespace Game.Platform;

/// <summary>The phone's list of accounts to sign in with.</summary>
internal static class AccountChooser
{
    /// <summary>Null when the player changes his mind.</summary>
    public static async Task<IdentityAccount?> ChooseAsync(string provider, IReadOnlyList<IdentityAccount> accounts)
    {
        var choice = await PhoneDialog.AskAsync(LocalizationService.Get(LocKeys.Device.AccountTitle, provider), LocalizationService.Get(LocKeys.Device.AccountText),
            [.. accounts.Select(account => $"{account.DisplayName}\n{account.Email}"), LocalizationService.Get(LocKeys.Account.Cancel)]);
        return choice < accounts.Count ? accounts[choice.Value] : null;
    }
}
