using Autofac;
using Engine;
using Game.Matchmaking;
using Game.Sockets;

namespace Game.Match;

/// <summary>The player's socket, and what a match needs besides its screens.</summary>
public static class MatchInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<PlayerSocketController>();
        builder.Single<SessionRejoinService>();
        builder.Single<SocketService>();
        builder.Single<MatchmakingService>();
        builder.Single<LobbyController>();
    }
}
