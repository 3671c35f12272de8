namespace Game.Platform;

public interface IHostedUser
{
    string UserId { get; }

    /// <summary>Empty when the session was restored.</summary>
    SignInProfile Profile { get; }

    Task<string> TokenAsync(bool forceRefresh);
}
