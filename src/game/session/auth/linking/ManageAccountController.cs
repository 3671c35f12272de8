namespace Game.Session;

public interface IManageAccountController
{
    /// <summary>Lets the player add a way to sign in. Whatever goes wrong, he reads it; false when nothing was added.</summary>
    /// <param name="screenName">Where he does so.</param>
    Task<bool> ConnectProviderAsync(LogInType provider, string screenName);
}

/// <summary>Links accounts, for every screen that offers it.</summary>
public sealed class ManageAccountController(IAuthService authService, IPlayerManager playerManager, IPlayerBehaviorAnalytics analytics) : IManageAccountController
{
    readonly PlayerCall call = new();

    public async Task<bool> ConnectProviderAsync(LogInType provider, string screenName)
    {
        if (call.IsRunning)
            return false;
        analytics.Track_Login(provider, screenName);
        try
        {
            return (await call.Ask(limit => LinkAsync(provider, limit), explain: Explain)).Success;
        }
        catch (Exception failure)
        {
            Debug.LogException(failure);
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Account.LinkingFailedRetry, provider)));
            return false;
        }

        bool Explain(Response<ProviderModel> answer)
        {
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Account.LinkingFailedFormat, provider, answer.ErrorMessage)));
            return true;
        }
    }

    async Task<Response<ProviderModel>> LinkAsync(LogInType provider, CancellationToken token)
    {
        if (await authService.GetProviderRequest(provider) is not { } request)
            return Response<ProviderModel>.Handled;
        var answer = await authService.AddProvider(request, token);
        if (answer.ErrorCodes.Contains((int)ApplicationErrorType.ProviderAlreadyInUse))
            return await ShowOwnerAsync(request.UserId, token);

        // Refused since the player has such an account already: another device has linked it.
        if (answer.Success || answer.ErrorCodes.Contains((int)ApplicationErrorType.ProviderAlreadyAttached))
            await playerManager.SetPlayerData();
        if (answer.Success)
            playerManager.AddConnectedPlatform(provider);
        return answer;
    }

    async Task<Response<ProviderModel>> ShowOwnerAsync(string userId, CancellationToken token)
    {
        var owner = await authService.GetExistingProfileDetails(userId, token);
        if (!owner.Success)
            return new(owner, null);
        Mediator.Raise(new OpenExistingAccount(PushMode.InFront, owner.Data!));
        return Response<ProviderModel>.Handled;
    }
}
