namespace Game.Machines;

public interface IMatchBoostersService
{
    /// <summary>Asks the back end to use a booster; answers how the user stands afterwards.</summary>
    Task<ParticipantMetadataModel> UseBooster(string code);
}

public sealed class MatchBoostersService(ISocketService socketService) : IMatchBoostersService
{
    public Task<ParticipantMetadataModel> UseBooster(string code) => socketService.GetOrCreateShared().EmitBoosterUse(code);
}
