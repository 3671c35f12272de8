namespace Game.Machines;

public interface IBoostersManager
{
    /// <summary>Shows what a booster does to the opponents of its user.</summary>
    void Apply(string code, string playerId);
}
