/*
 * Gives a new player the gifts of new-player.json and, if his user belongs to a known account,
 * that account's starting state and past. The gifts are booked first, so PlayerEditor counts them
 * when it brings the balances to the amounts in account.Starts.
 */
using Practice.Hosted;

namespace Practice.Players;

/// <summary>What a player finds when he comes for the first time.</summary>
public sealed class NewPlayers(Wallet wallet, PlayerEditor editor, SamplePast past, HostedUsers users)
{
    readonly Dictionary<string, int> gifts = Json.File<Dictionary<string, int>>("new-player.json");

    public void Equip(string playerId, string userId)
    {
        foreach (var (code, quantity) in gifts)
        {
            wallet.Give(playerId, "welcome", code, quantity);
        }

        if (users.Find(userId) is { } user && users.AccountOf(user) is { } account)
        {
            editor.Apply(playerId, account.Starts);
            past.Write(playerId, account.Matches, account.Transactions);
        }
    }
}
