/*
 * Registers the match services with the container, each through Single, so that constructors such
 * as LostMatchNotice's get their dependencies injected.
 */
using Autofac;

namespace Game.Match;

/// <summary>What a match needs besides its screens.</summary>
public static class MatchInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<SessionRejoinService>();
        builder.Single<MatchmakingService>();
        builder.Single<LobbyController>();
        builder.Single<LostMatchNotice>();
    }
}
