using Game.Backend;

namespace Game.Session;

/// <summary>The back end's calls about signing in and out.</summary>
public interface IAuthResource
{
    Task<Response<RefreshTokenModel>> Login(LoginRequest request, CancellationToken token);

    Task LogOut(CancellationToken token);

    Task<Response<RefreshTokenModel>> RefreshToken(string refreshToken, CancellationToken token);

    Task<Response<ProviderModel>> LinkProviderAsync(ProviderRequestDto request, CancellationToken token);

    Task<Response<ProviderModel>> DeleteProviderAsync(string provider, CancellationToken token);

    /// <summary>The account that an identity belongs to already.</summary>
    Task<Response<ExistingAccountModel>> GetExistingProfile(string hostedUid, CancellationToken token);
}
