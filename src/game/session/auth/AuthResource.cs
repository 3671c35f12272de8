/*
 * Sends the requests for login, refresh, logout and linked providers, and wraps the answers in
 * models. Apart from LogOut, each method posts, gets or deletes a DTO and returns the response
 * together with a model built from its data. The model is built whatever the outcome, so callers
 * look at the response before they use it.
 */
namespace Game.Session;

/// <summary>The back end's calls about signing in and out.</summary>
public interface IAuthResource
{
    Task<Response<RefreshTokenModel>> Login(LoginRequest request, CancellationToken token);

    /// <summary>
    /// Gives back only a Task: a caller can wait for the end but does not see the answer.
    /// </summary>
    Task LogOut(CancellationToken token);

    Task<Response<RefreshTokenModel>> RefreshToken(string refreshToken, CancellationToken token);

    Task<Response<ProviderModel>> LinkProviderAsync(ProviderRequestDto request, CancellationToken token);

    Task<Response<ProviderModel>> DeleteProviderAsync(string provider, CancellationToken token);

    /// <summary>The account that an identity belongs to already.</summary>
    Task<Response<ExistingAccountModel>> GetExistingProfile(string hostedUid, CancellationToken token);
}

public sealed class AuthResource(IJentriRestService rest) : IAuthResource
{
    public async Task<Response<RefreshTokenModel>> Login(LoginRequest request, CancellationToken token)
    {
        var response = await rest.Post<RefreshTokenDto>("/api/auth/login", request, token: token);
        // Missing data still gives a RefreshTokenModel, one with Errors and no tokens. A
        // successful response is therefore no proof of a usable pair; AuthService checks that with
        // IsValid.
        return new(response, new RefreshTokenModel(response.Data));
    }

    public Task LogOut(CancellationToken token) => rest.Post<object>("/api/auth/logout", token: token);

    public async Task<Response<RefreshTokenModel>> RefreshToken(string refreshToken, CancellationToken token)
    {
        var response = await rest.Post<RefreshTokenDto>("/api/auth/refresh", new RefreshTokenRequest(refreshToken), token: token);
        return new(response, new RefreshTokenModel(response.Data));
    }

    public async Task<Response<ProviderModel>> LinkProviderAsync(ProviderRequestDto request, CancellationToken token)
    {
        var response = await rest.Post<ProviderResponseDto>("/api/auth/add-provider", request, token: token);
        return new(response, new ProviderModel(response.Data));
    }

    public async Task<Response<ProviderModel>> DeleteProviderAsync(string provider, CancellationToken token)
    {
        var response = await rest.Delete<ProviderResponseDto>("/api/auth/provider", new DeleteProviderRequest(provider), token: token);
        return new(response, new ProviderModel(response.Data));
    }

    public async Task<Response<ExistingAccountModel>> GetExistingProfile(string hostedUid, CancellationToken token)
    {
        // The id is escaped so that it stays one segment of the path: "a/b" is sent as "a%2Fb".
        var response = await rest.Get<ExistingAccountDto>("/api/auth/player-by-firebase-uid/" + Uri.EscapeDataString(hostedUid), token: token);
        return new(response, new ExistingAccountModel(response.Data));
    }
}
