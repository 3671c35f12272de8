/*
 * Passes the player id from PlayerDataChanged messages to the attribution SDK, and skips a message
 * whose id equals the one passed last.
 */
namespace Game.Analytics;

/// <summary>Tells the attribution service who the player is.</summary>
public sealed class AttributionCustomerIdUpdater(IAttributionSdkWrapper attribution, CancellationToken ended) : IOnStart
{
    /// <summary>
    /// Null until the first message, so the first id is passed on whatever it is.
    /// </summary>
    string? lastPlayerId;

    public void Start() => Mediator.Subscribe<PlayerDataChanged>(OnPlayerDataChanged, ended);

    void OnPlayerDataChanged(PlayerDataChanged message)
    {
        var id = message.NewData.Profile?.PlayerId ?? "";
        if (id == lastPlayerId)
            return;
        lastPlayerId = id;
        attribution.SetCustomerUserId(id);
    }
}
