using Engine;
using Game.Matchmaking;

namespace Game.Match;

/// <summary>The lobby's screen. It stands from the start on, because a match may have to be gone on with.</summary>
public static class LobbyInstaller
{
    public static void Install(Scene scene) => scene.Add(MatchmakingPanel.Create().Object);
}
