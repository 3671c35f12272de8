namespace Game.Session;

public interface IManageAccountController
{
    /// <summary>Lets the player add a way to sign in. Whatever goes wrong, he reads it; false when nothing was added.</summary>
    /// <param name="screenName">Where he does so.</param>
    Task<bool> ConnectProviderAsync(LogInType provider, string screenName);

    /// <summary>Takes a way to sign in from the account, if the player means it; false when it is still there.</summary>
    Task<bool> DisconnectProviderAsync(LogInType provider);
}

/// <summary>Links accounts, for every screen that offers it.</summary>
public sealed class ManageAccountController(
    IAuthService authService, IPlayerManager playerManager, IPopupController popupController, IPlayerBehaviorAnalytics analytics) : IManageAccountController
{
    static readonly TimeSpan secondLook = TimeSpan.FromSeconds(5);

    readonly PlayerCall call = new();

    public async Task<bool> ConnectProviderAsync(LogInType provider, string screenName)
    {
        if (call.IsRunning)
            return false;
        analytics.Track_Login(provider, screenName);
        try
        {
            var answer = await call.Ask(limit => LinkAsync(provider, limit), explain: refusal => refusal.IsUnanswered || Explain(refusal));
            if (!answer.IsUnanswered)
                return answer.Success;
            // It may be linked all the same.
            using (LoadingScreen.Show())
                await playerManager.RefreshProfile().IsOverWithin(secondLook, "the ways to sign in");
            if (playerManager.ModelReadonly.ConnectedPlatforms.Contains(provider))
                return true;
            Explain(answer);
            return false;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Debug.LogException(failure);
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Account.LinkingFailedRetry, provider)));
            return false;
        }

        bool Explain(Response<ProviderModel> answer)
        {
            Mediator.Raise(new ShowInfoExternal(answer.ErrorMessage is { } reason
                ? LocalizationService.Get(LocKeys.Account.LinkingFailedFormat, provider, reason)
                : LocalizationService.Get(LocKeys.Account.LinkingFailedRetry, provider)));
            return true;
        }
    }

    public async Task<bool> DisconnectProviderAsync(LogInType provider)
    {
        var isMeant = await popupController.ShowQuestion(
            LocalizationService.Get(LocKeys.Account.Disconnect),
            LocalizationService.Get(LocKeys.Account.DisconnectWarning),
            LocalizationService.Get(LocKeys.Account.Disconnect),
            LocalizationService.Get(LocKeys.Account.Cancel),
            highlightYes: false,
            yesIsLeft: false);
        if (!isMeant || !(await call.Ask(async limit => Confirmed(await authService.DeleteProvider(provider, limit)))).Success)
            return false;
        playerManager.RemoveConnectedPlatform(provider);
        return true;
    }

    // Only its "ok" counts: the back end may have heard what it was asked for, and not have done it.
    static Response<ProviderModel> Confirmed(Response<ProviderModel> answer) =>
        answer is { Success: true, Data.ProviderSuccess: false } ? new(answer.Data, success: false) : answer;

    async Task<Response<ProviderModel>> LinkAsync(LogInType provider, CancellationToken token)
    {
        if (await authService.GetProviderRequest(provider) is not { } request)
            return Response<ProviderModel>.Handled;
        var answer = Confirmed(await authService.AddProvider(request, token));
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
