/*
 * Sends the requests about the signed-in player and turns each answer into a model.
 * ProfileResource builds one REST service with its retry rules and uses it for all its calls. Each
 * method waits for a DTO, hands it to the model's constructor and wraps the model together with
 * the response, so callers read the outcome from the wrapper and the values from its Data.
 */
namespace Game.Session;

/// <summary>The back end's calls about the signed-in player. Each answer carries a model, an empty one after a failure.</summary>
public interface IProfileResource
{
    /// <summary>
    /// The default token works only through the interface, since the methods of ProfileResource
    /// declare none. PlayerManager passes this method on as a delegate that takes a token.
    /// </summary>
    Task<Response<ProfileModel>> GetProfile(CancellationToken token = default);

    Task<Response<UpdateProfileModel>> UpdateProfile(string nickname, string avatarCode, string borderCode, CancellationToken token = default);

    Task<Response<UniqueUsernameModel>> SetUsernameFirstTime(string nickname, CancellationToken token = default);

    Task<Response<StatusModel>> DeleteProfile(CancellationToken token = default);

    Task<Response<PlayerLevelModel>> GetPlayerLevel(CancellationToken token = default);

    Task<Response<PlayerBalanceModel>> GetBalance(CancellationToken token = default);
}

public sealed class ProfileResource(IRestServiceBuilder builder) : IProfileResource
{
    /// <summary>
    /// Shared by the profile edit and the first nickname: both PATCH this path, and only the body
    /// tells them apart. The first nickname goes without avatar and border.
    /// </summary>
    const string UpdatePath = "/api/profile/update";

    readonly IJentriRestService rest = builder.AuthorisedRestService()
        .Suspended()
        .Maintenance()
        .UnauthorisedRetry(3)
        .GeoRetry(1)
        .BusinessRetry((int)ApplicationErrorType.NicknameConflict)
        .DelayedRetry(3)
        .Build();

    public async Task<Response<ProfileModel>> GetProfile(CancellationToken token)
    {
        var response = await rest.Get<ProfileResponseDto>("api/profile", token: token);
        // When the response has no data, the constructor gets null and fills in defaults. A model
        // is therefore no sign of success, and PlayerManager looks at Success before it takes the
        // profile.
        return new(response, new ProfileModel(response.Data));
    }

    public async Task<Response<UpdateProfileModel>> UpdateProfile(string nickname, string avatarCode, string borderCode, CancellationToken token)
    {
        var response = await rest.Patch<UpdateProfileResponseDto>(UpdatePath, new UpdateProfileRequestDto(nickname, avatarCode, borderCode), token: token);
        return new(response, new UpdateProfileModel(response.Data));
    }

    public async Task<Response<UniqueUsernameModel>> SetUsernameFirstTime(string nickname, CancellationToken token)
    {
        var response = await rest.Patch<UsernameChangeResponseDto>(UpdatePath, new UsernameChangeRequestDto(nickname), token: token);
        return new(response, new UniqueUsernameModel(response.Data));
    }

    public async Task<Response<StatusModel>> DeleteProfile(CancellationToken token)
    {
        var response = await rest.Delete<StatusResponseDto>("/api/profile", token: token);
        return new(response, new StatusModel(response.Data));
    }

    public async Task<Response<PlayerLevelModel>> GetPlayerLevel(CancellationToken token)
    {
        var response = await rest.Get<PlayerLevelResponseDto>("api/player-level", token: token);
        return new(response, new PlayerLevelModel(response.Data));
    }

    public async Task<Response<PlayerBalanceModel>> GetBalance(CancellationToken token)
    {
        var response = await rest.Get<BalanceResponseDto>("/api/profile/balances", token: token);
        return new(response, new PlayerBalanceModel(response.Data));
    }
}
