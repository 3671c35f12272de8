namespace Game.Session;

/// <summary>
/// One sign-out at a time, shared by all who ask for it. It is written down before it begins, so that a player who has
/// left stays away also when the app is closed before the end.
/// </summary>
internal sealed class SignOutSequence(IPlayerManager playerManager, IAuthResource authResource, IHostedAuth hostedAuth)
{
    const string PendingKey = "SignOutPending";

    // A back end that does not answer must not keep the player from the sign-in form.
    static readonly TimeSpan StepLimit = TimeSpan.FromSeconds(10);

    Task run = Task.CompletedTask;

    static LogOutReason Reason => (LogOutReason)Preferences.GetInt(PendingKey);

    /// <summary>An expired session leaves the identity, so that the same player can come back quickly.</summary>
    public Task Run(LogOutReason reason)
    {
        // Whoever asks to leave is forgotten, also when his session expires at that moment.
        if (reason == LogOutReason.UserRequest || !Preferences.Has(PendingKey))
        {
            Preferences.Set(PendingKey, (int)reason);
            Preferences.Save();
        }

        return run.IsCompleted ? run = RunAsync() : run;
    }

    /// <summary>Waits for a sign-out that is under way, or that an earlier run of the app has left undone.</summary>
    public Task WhenEnded() => Preferences.Has(PendingKey) ? Run(Reason) : Task.CompletedTask;

    async Task RunAsync()
    {
        LogOutReason reason;
        do
        {
            reason = Reason;
            await LeaveAsync(forgetIdentity: reason != LogOutReason.SessionExpired);
        }
        while (reason != Reason);

        Preferences.Delete(PendingKey);
        Preferences.Save();
        Guard(() => Mediator.Raise(new UserLoggedOut()));
    }

    // Side by side, since both may hang. The back end wants to see the token that is then deleted.
    async Task LeaveAsync(bool forgetIdentity)
    {
        await Task.WhenAll(
            forgetIdentity ? GuardAsync(_ => hostedAuth.SignOutAsync()) : Task.CompletedTask,
            TokenStorage.HasAccessToken ? GuardAsync(authResource.LogOut) : Task.CompletedTask);
        Guard(TokenStorage.DeleteRefreshToken);
        Guard(TokenStorage.DeleteAccessToken);
        Guard(playerManager.ClearConnectedPlatforms);
        if (!forgetIdentity)
            return;
        Guard(SignInProfileStorage.Delete);
        Guard(LastSignInStorage.Delete);
    }

    static void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            Debug.LogException(failure);
        }
    }

    static async Task GuardAsync(Func<CancellationToken, Task> step)
    {
        using var limit = new CancellationTokenSource(StepLimit, Clock.Real);
        try
        {
            await step(limit.Token).WaitAsync(limit.Token);
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[AUTH] A step of the sign-out failed, the others follow: " + failure.Message);
        }
    }
}
