/*
 * Lets the game start, follow and cancel a player's withdrawals. The rules are WithdrawalDesk's,
 * whose refusals leave these handlers as exceptions; here its records are only turned into
 * answers, with the address of the page where the withdrawal goes on.
 */
using Practice.Players;
using Practice.Rules;

namespace Practice.Withdrawals;

/// <summary>None of these asks where the player is: the app could not answer here.</summary>
public static class WithdrawalEndpoints
{
    sealed record WithdrawalRequest(int Amount);

    public static void MapWithdrawals(this RouteGroupBuilder game)
    {
        var withdrawals = game.MapGroup("/api/withdrawals");

        withdrawals.MapGet("/limits", (Player player, WithdrawalDesk desk) => desk.LimitsOf(player.Id));

        withdrawals.MapPost("", (WithdrawalRequest request, Player player, WithdrawalDesk desk, Site site) =>
            Shown(desk.Start(player, request.Amount), site));

        withdrawals.MapGet("/active", (Player player, WithdrawalDesk desk, Site site) =>
            new { Withdrawal = desk.Active(player.Id) is { } active ? Shown(active, site) : null });

        // The status changes while the app asks for it again and again, so the answer is marked as
        // not to be cached.
        withdrawals.MapGet("/{withdrawalId}/status", (string withdrawalId, Player player, WithdrawalDesk desk) =>
            new { WithdrawalId = withdrawalId, desk.Get(player, withdrawalId).Status }).Caches(Caching.None);

        // Get comes first because Cancel takes a bare id and does not check whose withdrawal it
        // is.
        withdrawals.MapPost("/{withdrawalId}/cancel", (string withdrawalId, Player player, WithdrawalDesk desk) =>
            desk.Cancel(desk.Get(player, withdrawalId).Id) ? Answer.Ok : throw new Refusal(2209, "This withdrawal cannot be cancelled any more"));
    }

    static object Shown(WithdrawalDesk.Withdrawal withdrawal, Site site) => new
    {
        WithdrawalId = withdrawal.Id,
        WidgetUrl = $"{site.Address}/cash-out/{withdrawal.Id}",
        withdrawal.Status,
    };
}
