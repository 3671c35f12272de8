namespace Game.Machines;

/// <summary>An effect has hit the player.</summary>
public readonly record struct OpenEffectPanel<T>(PushMode PushMode, T Effect) : IScreenSort
    where T : IEffect;

public interface IBoostersManager
{
    /// <summary>Shows what a booster does to the opponents of its user.</summary>
    void Apply(string code, string playerId);
}

/// <summary>Everybody in a match hears of every booster; each app shows what it does to its own player.</summary>
public sealed class BoostersManager(ILobbyService lobby, IPlayerManager playerManager, BoostersConfig config) : IBoostersManager
{
    public void Apply(string code, string playerId)
    {
        switch (code)
        {
            case ItemCodes.Freeze:
                Hit(config.Freeze);
                break;
            case ItemCodes.InkSplash:
                Hit(config.InkSplash);
                break;
            default:
                Debug.LogWarning($"Booster {code} not found!");
                break;
        }

        void Hit<T>(T effect)
            where T : IEffect
        {
            if (lobby.GetOpponents(playerId).Contains(playerManager.ModelReadonly.PlayerId))
                Mediator.Raise(new OpenEffectPanel<T>(PushMode.InFront, effect));
        }
    }
}
