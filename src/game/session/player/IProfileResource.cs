using Game.Backend;

namespace Game.Session;

/// <summary>The back end's calls about the signed-in player. Each answer carries a model, an empty one after a failure.</summary>
public interface IProfileResource
{
    Task<Response<ProfileModel>> GetProfile(CancellationToken token = default);

    Task<Response<UpdateProfileModel>> UpdateProfile(string nickname, string avatarCode, string borderCode, CancellationToken token = default);

    Task<Response<UniqueUsernameModel>> SetUsernameFirstTime(string nickname, CancellationToken token = default);

    Task<Response<StatusModel>> DeleteProfile(CancellationToken token = default);

    Task<Response<PlayerLevelModel>> GetPlayerLevel(CancellationToken token = default);

    Task<Response<PlayerBalanceModel>> GetBalance(CancellationToken token = default);
}
