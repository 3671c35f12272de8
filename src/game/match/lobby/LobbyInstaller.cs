using Autofac;

namespace Game.Match;

/// <summary>The lobby's screen. It stands from the start on, because a match may have to be gone on with.</summary>
public static class LobbyInstaller
{
    /// <param name="scene">The scene being loaded; the lobby will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        var lobby = MatchmakingPanel.Create();
        scene.Add(lobby.Object);
        builder.Ready(lobby.Object.InChildren<MatchmakingView>()!);
        builder.Single<MatchmakingSessionData>();
        builder.Single<LobbyRosterBuilder>();
        builder.Single<MatchmakingJoinInteractor>();
        builder.Single<MatchmakingController>();
    }
}
