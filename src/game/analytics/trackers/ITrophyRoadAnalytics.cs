namespace Game.Analytics;

/// <summary>Tells what players do on their journey. Never waits and never fails.</summary>
public interface ITrophyRoadAnalytics
{
    void Track_JourneyOpen();

    void Track_TrophyRoadOpen();

    void Track_TrophyRoadClaim(int level, string? reward);
}
