namespace Game.Backend;

/// <summary>Lets a forced log-out delete the tokens once, until there are new ones.</summary>
public static class LogoutGate
{
    static int raised;

    /// <summary>The player has asked for the end of his account and got no answer. If the session ends now, that was it.</summary>
    public static bool IsAccountInDoubt { get; set; }

    public static bool TryRaiseOnce() => Interlocked.Exchange(ref raised, 1) == 0;

    public static void Reset()
    {
        Interlocked.Exchange(ref raised, 0);
        IsAccountInDoubt = false;
    }

    /// <summary>The back end does not take this session any more: the player has to sign in again.</summary>
    public static void EndSession()
    {
        LogOut();
        Mediator.Raise(new OpenLogOut(IsAccountInDoubt ? LogOutReason.UserRequest : LogOutReason.SessionExpired));
    }

    public static void LogOut()
    {
        if (!TryRaiseOnce())
            return;
        TokenStorage.DeleteAccessToken();
        TokenStorage.DeleteRefreshToken();
    }
}
