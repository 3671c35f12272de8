/*
 * Stores a support ticket and returns its id. Player and RequestId together decide whether it is
 * new: on a conflict the insert does nothing, and the id is read back by the same key. A repeat
 * therefore gets the id of the first ticket, and its own text is dropped.
 */
using Practice.Rules;
using Practice.Storage;

namespace Practice.Players;

public sealed record TicketRequest(Guid RequestId, string Type, string Message, string Email);

/// <summary>Takes what players write to the support. The same request twice is one ticket.</summary>
public sealed class SupportDesk(Database database, TimeProvider clock)
{
    static readonly string[] Types =
    [
        "APPLICATION_CRASH", "BUG_REPORT", "LOADING_STUCK", "PURCHASE_ISSUE",
        "MATCH_OUTCOME_DISPUTE", "REWARDS_ISSUE", "FEEDBACK_SUGGESTION", "OTHER",
    ];

    public string Open(string playerId, TicketRequest ticket)
    {
        // The comparison is exact, so "other" in small letters is refused.
        if (!Types.Contains(ticket.Type))
            throw Refusal.BadInput();
        var key = new { playerId, request = ticket.RequestId.ToString() };
        database.Execute("""
            insert into ticket (player_id, request_id, id, type, message, email, created_at)
            values (@playerId, @request, @id, @Type, @Message, @Email, @now) on conflict do nothing
            """, new
        {
            key.playerId,
            key.request,
            id = Guid.NewGuid().ToString(),
            ticket.Type,
            ticket.Message,
            ticket.Email,
            now = clock.GetUtcNow().ToUnixTimeMilliseconds(),
        });
        // The Guid made above is stored only if the insert went through, so the id must come from
        // the row.
        return database.First<string>("select id from ticket where player_id = @playerId and request_id = @request", key)!;
    }
}
