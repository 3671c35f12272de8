namespace Game.Platform;

/// <summary>The phone's list of accounts to sign in with.</summary>
internal static class AccountChooser
{
    /// <summary>Null when the player changes his mind.</summary>
    public static async Task<IdentityAccount?> ChooseAsync(string provider, IReadOnlyList<IdentityAccount> accounts)
    {
        var choice = await PhoneDialog.AskAsync($"Sign in with {provider}", "Choose an account to go on to the game.",
            [.. accounts.Select(account => $"{account.DisplayName}\n{account.Email}"), "Cancel"]);
        return choice < accounts.Count ? accounts[choice.Value] : null;
    }
}
