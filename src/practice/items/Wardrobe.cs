/*
 * Decides from an item's access, the player's points and the number he owns whether he may use it.
 * State gives the word for the item list, and Check refuses every word but "Unlocked".
 */
using Practice.Levels;
using Practice.Players;
using Practice.Rules;

namespace Practice.Items;

/// <summary>Which items a player may use.</summary>
public sealed class Wardrobe(ItemCatalogue items, Wallet wallet)
{
    /// <summary>
    /// Owning one unlocks an earned item. A second-level item needs level 2, which starts at 50 * 2
    /// * 1 = 100 points, whether or not he owns any.
    /// </summary>
    public string State(Player player, Item item, int owned) => item.Access switch
    {
        ItemAccess.ComingSoon => "ComingSoon",
        ItemAccess.Earned when owned == 0 => "Locked",
        ItemAccess.SecondLevel when Level.At(player.Xp).Number < Level.Boosters => "Locked",
        _ => "Unlocked",
    };

    public void Check(Player player, string group, string code)
    {
        if (items.Find(group, code) is not { } item)
        {
            // Tells a code that exists in another group, 1604, from one that exists nowhere, 1603.
            throw items.All.Any(other => other.Code == code)
                ? new Refusal(1604, $"This is no {group}")
                : new Refusal(1603, $"There is no such {group}");
        }

        if (State(player, item, wallet.Count(player.Id, code)) != "Unlocked")
            throw new Refusal(1605, $"This {group} is still locked");
    }
}
