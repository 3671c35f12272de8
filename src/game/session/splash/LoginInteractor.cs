namespace Game.Session;

public interface ILoginInteractor
{
    Task<LoginResolution> LoginAsync(LogInType type);
}

/// <summary>One attempt to sign in.</summary>
public sealed class LoginInteractor(ILoginScreenView view, IAuthService authFlow, IPlayerBehaviorAnalytics analytics) : ILoginInteractor
{
    public async Task<LoginResolution> LoginAsync(LogInType type)
    {
        view.SetLoginInProgress(true);
        var succeeded = false;
        try
        {
            analytics.Track_Login(type, "app_starts");
            var resolution = await authFlow.Login(type);
            succeeded = resolution.Success;
            return resolution;
        }
        finally
        {
            // After a success the next state of the splash takes the indicator's place.
            if (!succeeded)
                view.SetLoginInProgress(false);
        }
    }
}
