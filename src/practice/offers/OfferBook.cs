/*
 * Works out a player's offers anew at each call, from the campaigns, the clock, the day his
 * account was made and his matches. Stored is only when an offer was shown or claimed, and which
 * pack was taken. Now gives a campaign's offer with its time span, and Of keeps those that are
 * running and adds their status. Get, MarkShown, Claim and Thanks all look offers up through Of,
 * so one whose time is over can be neither shown nor claimed.
 */
using Practice.Control;
using Practice.Games;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Offers;

/// <summary>Works out which offers a player has, and hands out the free ones.</summary>
public sealed class OfferBook(Database database, Wallet wallet, History history, SwitchBoard switches, TimeProvider clock)
{
    /// <summary>
    /// Thanks compares the number of games with this, and Now passes over one match fewer to find
    /// the time of the third.
    /// </summary>
    const int MatchesBeforeThanks = 3;

    public IReadOnlyList<Campaign> Campaigns { get; } = Json.File<Campaign[]>("campaigns.json");

    /// <summary>
    /// Both times are Unix milliseconds. Showing and claiming are written separately, so either
    /// time can be missing.
    /// </summary>
    sealed record Row
    {
        public long? OfferedAt { get; init; }
        public long? ClaimedAt { get; init; }
        public string? ItemId { get; init; }
    }

    /// <summary>
    /// An offer is there from the moment From and gone at the moment Until. A claim goes before a
    /// purchase in the status, and claimed offers stay in the list until their time is over.
    /// </summary>
    public List<Offer> Of(string playerId) =>
    [
        .. from campaign in Campaigns
           where !campaign.IsExtra || switches.Current.ManyOffers
           let offer = Now(playerId, campaign)
           where offer is not null && offer.From <= clock.GetUtcNow() && clock.GetUtcNow() < offer.Until
           let row = Find(playerId, offer.Id)
           select offer with
           {
               IsBubble = campaign.IsBubble || switches.Current.ManyOffers,
               Status = row?.ClaimedAt is not null ? "Claimed" : IsBought(playerId, offer.Id) ? "Purchased" : "Available",
               OfferedAt = row?.OfferedAt is { } at ? DateTimeOffset.FromUnixTimeMilliseconds(at) : null,
           },
    ];

    public Offer Get(string playerId, string offerId) =>
        Of(playerId).Find(offer => offer.Id == offerId) ?? throw new Refusal(2600, "There is no such offer");

    /// <summary>The present for somebody who has just played often enough.</summary>
    public Offer? Thanks(string playerId) =>
        history.RecordOf(playerId).Games == MatchesBeforeThanks ? Of(playerId).Find(offer => offer.Campaign.Window == Window.Thanks) : null;

    public DateTimeOffset MarkShown(string playerId, string offerId)
    {
        // Called for its refusal alone, so that no row is written for an offer the player does not
        // have.
        Get(playerId, offerId);
        var now = clock.GetUtcNow();
        // Showing again moves the time forward and leaves a claim in the same row as it is.
        database.Execute("""
            insert into offer (player_id, offer_id, offered_at) values (@playerId, @offerId, @at)
            on conflict do update set offered_at = @at
            """, new { playerId, offerId, at = now.ToUnixTimeMilliseconds() });
        return now;
    }

    /// <summary>Answers with the pack that was taken.</summary>
    public string Claim(string playerId, string offerId, string? itemId) => database.Transaction(() =>
    {
        var offer = Get(playerId, offerId);
        var now = clock.GetUtcNow();
        // A request that is repeated within RepeatTime gets the same answer and no second gift. If
        // pack A was taken, asking for A or for none in particular answers A, while asking for B
        // is refused at once.
        if (Find(playerId, offerId) is { ClaimedAt: { } claimedAt, ItemId: { } taken })
        {
            return (itemId ?? taken) == taken && now.ToUnixTimeMilliseconds() - claimedAt <= Answer.RepeatTime.TotalMilliseconds
                ? taken
                : throw new Refusal(2601, "This offer has been taken");
        }

        // Only an offer with a single pack can be claimed without naming it.
        if (itemId is null && offer.Packs.Length > 1)
            throw new Refusal(2602, "Please choose one");
        var pack = itemId is null ? offer.Packs[0] : offer.Packs.FirstOrDefault(pack => pack.Id == itemId) ?? throw new Refusal(2603, "That is not part of this offer");
        if (pack.Price > 0)
            throw new Refusal(2604, "This offer has a price");

        // The gifts and the claim below share one transaction, so neither is booked without the
        // other.
        foreach (var (code, quantity) in pack.Items)
            wallet.Give(playerId, $"offer {offerId}", code, quantity);
        // The row may be there already from MarkShown, hence the update.
        database.Execute("""
            insert into offer (player_id, offer_id, claimed_at, item_id) values (@playerId, @offerId, @at, @Id)
            on conflict do update set claimed_at = @at, item_id = @Id
            """, new { playerId, offerId, at = now.ToUnixTimeMilliseconds(), pack.Id });
        return pack.Id;
    });

    /// <summary>
    /// The time span may be over or still to come, as Of checks that. Null means that the campaign
    /// has nothing for him.
    /// </summary>
    Offer? Now(string playerId, Campaign campaign)
    {
        // Days begin at midnight UTC, for the account's first day as well.
        var today = new DateTimeOffset(clock.GetUtcNow().UtcDateTime.Date, TimeSpan.Zero);
        var firstDay = DayOf(database.First<long>("select created_at from player where id = @playerId", new { playerId }));
        // The computer's clock may have been set back.
        if (firstDay > today)
            firstDay = today;
        switch (campaign.Window)
        {
            case Window.Daily:
                // An account made on the 5th has day 2 on the 7th: the third pack, under an id
                // ending in -3. Each day's id is its own, so each can be claimed once.
                var day = (today - firstDay).Days;
                return day < campaign.Packs.Length
                    ? new Offer($"{campaign.Id}-{day + 1}", campaign, [campaign.Packs[day]], today, today.AddDays(1), day + 1)
                    : null;
            case Window.Weekly:
                // Sunday is 0 in DayOfWeek, so 6 is added before the remainder: Monday gives -7 %
                // 7 = 0 days, Sunday -6 and Saturday -12 % 7 = -5.
                var monday = today.AddDays(-((int)today.DayOfWeek + 6) % 7);
                // The date in the id makes next week's offer a new one, which last week's claim
                // does not touch.
                return new Offer(FormattableString.Invariant($"{campaign.Id}-{monday:yyyyMMdd}"), campaign, campaign.Packs, monday, monday.AddDays(7), null);
            case Window.FirstWeek:
                return new Offer(campaign.Id, campaign, campaign.Packs, firstDay, firstDay.AddDays(7), null);
            default:
                // With fewer than three matches there is no such row, and so no offer.
                var third = database.First<long?>(
                    "select played_at from played where player_id = @playerId order by played_at limit 1 offset @skip",
                    new { playerId, skip = MatchesBeforeThanks - 1 });
                return third is { } at && DateTimeOffset.FromUnixTimeMilliseconds(at) is var moment
                    ? new Offer(campaign.Id, campaign, campaign.Packs, moment, moment.AddDays(1), null)
                    : null;
        }

        static DateTimeOffset DayOf(long time) => new(DateTimeOffset.FromUnixTimeMilliseconds(time).UtcDateTime.Date, TimeSpan.Zero);
    }

    Row? Find(string playerId, string offerId) =>
        database.First<Row>("select * from offer where player_id = @playerId and offer_id = @offerId", new { playerId, offerId });

    /// <summary>
    /// Orders that were begun but not completed do not count.
    /// </summary>
    bool IsBought(string playerId, string offerId) => database.First<int>(
        "select count(*) from purchase where player_id = @playerId and offer_id = @offerId and status = 'done'", new { playerId, offerId }) > 0;
}
