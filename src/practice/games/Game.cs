using Practice.Pictures;
using Practice.Players;

namespace Practice.Games;

/// <summary>One way to play: what it costs, how long it lasts, what the winner gets. Money in hundredths.</summary>
public sealed record Game(
    string Id, string Name, string Tier, string Currency, int Cost, int Reward, int Grabs, int Seconds, int Xp, string Picture, string Arena = "standard")
{
    public Prize Prize => new(Currency == "gems" ? Wallet.Gems : Wallet.Cash, Reward);

    public object Shown(PictureFiles pictures) => new
    {
        GameConfigId = Id,
        ArenaType = Arena,
        DisplayName = Name,
        VisualTier = Tier,
        Timer = Seconds,
        GrabCount = Grabs,
        GameType = "claw",
        Stake = Cost,
        ImageUrl = pictures.Address(Picture),
        CurrencyType = Currency,
        GameCost = Cost,
        CountryCurrency = "USD",
        Xp,
        Reward = new { WinAmount = new { MaxValue = Reward, Value = Reward, Weight = 1 } },
    };
}
