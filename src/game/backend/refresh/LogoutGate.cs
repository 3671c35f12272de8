namespace Game.Backend;

/// <summary>Lets a forced log-out delete the tokens once, until there are new ones.</summary>
public static class LogoutGate
{
    static int raised;

    public static bool TryRaiseOnce() => Interlocked.Exchange(ref raised, 1) == 0;

    public static void Reset() => Interlocked.Exchange(ref raised, 0);

    public static void LogOut()
    {
        if (!TryRaiseOnce())
            return;
        TokenStorage.DeleteAccessToken();
        TokenStorage.DeleteRefreshToken();
    }
}
