namespace Game.Shop;

/// <summary>The place that asks for an amount; some show more of it than others.</summary>
public enum FormatRequestSource
{
    TopHeader = 10,
    FinalReward = 20,
    PlayCost = 30,
    ArenaPanel = 40,
    MachineView = 50,
    Rewards = 60,
    MachineDummy = 70,
    OddsPanel = 80,
    ProfilePanel = 90,
    Withdrawal = 100,
    CheatPanel = 110,
    TopHeaderBubble = 120,
    WithdrawalLimit = 130,
}
