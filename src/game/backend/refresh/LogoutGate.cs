namespace Game.Backend;

/// <summary>Lets a forced log-out delete the tokens once, until there are new ones.</summary>
public static class LogoutGate
{
    static int raised;

    public static bool TryRaiseOnce() => Interlocked.Exchange(ref raised, 1) == 0;

    public static void Reset() => Interlocked.Exchange(ref raised, 0);

    /// <summary>The back end does not take this session any more: the player has to sign in again.</summary>
    public static void EndSession()
    {
        LogOut();
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
    }

    public static void LogOut()
    {
        if (!TryRaiseOnce())
            return;
        TokenStorage.DeleteAccessToken();
        TokenStorage.DeleteRefreshToken();
    }
}
