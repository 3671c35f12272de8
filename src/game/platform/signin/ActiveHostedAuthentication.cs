namespace Game.Platform;

/// <summary>The sign-in service of the run, made before the first scene. Scopes use it and do not own it.</summary>
public static class ActiveHostedAuthentication
{
    public static IHostedAuth Instance { get; private set; } = null!;

    public static void BeforeSceneLoad() => Instance = new HostedAuthentication();
}
