/*
 * Shows the reward of each level and books those that are claimed into the wallet. No list of
 * claims is kept here: the booking under a level's Reason is the record, which Claim writes and Of
 * reads. If the form of Reason changed, claimed rewards would look open again.
 */
using Practice.Players;
using Practice.Rules;

namespace Practice.Levels;

/// <summary>A reward for every level that a player reaches, waiting until he takes it.</summary>
public sealed class TrophyRoad(Wallet wallet, TimeProvider clock)
{
    /// <summary>
    /// Level n takes entry n - 1, so the file needs an entry for each level up to Level.Top, in
    /// order.
    /// </summary>
    readonly Reward[] rewards = Json.File<Reward[]>("trophy-road.json");

    sealed record Reward(string Code, string Group, int Quantity);

    public object[] Of(Player player)
    {
        var reached = Level.At(player.Xp).Number;
        return
        [
            .. from number in Enumerable.Range(1, Level.Top)
               let isReached = number <= reached
               select new
               {
                   AbsoluteXp = Level.StartOf(number),
                   Level = number,
                   RewardStatus = !isReached ? "notAvailable" : wallet.BookedAt(player.Id, Reason(number)) is null ? "active" : "claimed",
                   PlayerCompletedLevelId = isReached ? Reason(number) : null,
                   Rewards = new[] { rewards[number - 1] },
               },
        ];
    }

    public void Claim(Player player, string completedLevelId)
    {
        // Only reached levels are searched. With 300 points, which is level 3, "level-3" gives 3,
        // while "level-4" and unknown names give 0.
        var number = Enumerable.Range(1, Level.At(player.Xp).Number).FirstOrDefault(number => Reason(number) == completedLevelId);
        if (number == 0)
            throw new Refusal(1500, "This level has not been reached");

        var (code, _, quantity) = rewards[number - 1];
        wallet.Give(player.Id, Reason(number), code, quantity);
        // Looks at the booking after giving, so a first claim finds a fresh one and passes. A
        // repeat within RepeatTime passes too, in case the answer was lost. This relies on Give
        // leaving an earlier booking under the same reason as it is.
        if (clock.GetUtcNow() - wallet.BookedAt(player.Id, Reason(number)) > Answer.RepeatTime)
            throw new Refusal(1501, "This reward has been claimed");
    }

    static string Reason(int number) => $"level-{number}";
}
