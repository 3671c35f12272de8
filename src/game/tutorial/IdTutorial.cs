namespace Game.Tutorial;

public enum IdTutorial
{
    /// <summary>The first match.</summary>
    FTUETutorial = 0,
    CashFTUE = 10,
    BoosterFTUE = 20,
}
