namespace Game.Session;

/// <summary>The step in which a new player picks a nickname.</summary>
public interface IUsernameInteractor
{
    event Action UsernameSaved;

    /// <summary>The player was signed out meanwhile.</summary>
    event Action SessionLost;

    /// <summary>A first proposal, made from what the player is called elsewhere.</summary>
    string PrefillUsername();
}
