using Autofac;

namespace Game.Analytics;

/// <summary>The trackers, the catalogue of events behind them, and the way out.</summary>
public static class AnalyticsInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<AnalyticsService>();
        builder.Single<AnalyticsHandlers>();
        builder.Single<GameplayAnalytics>();
        builder.Single<PlayerBehaviorAnalytics>();
        builder.Single<ShopAnalytics>();
        builder.Single<TrophyRoadAnalytics>();
        builder.Single<TutorialFtueAnalytics>();
    }
}
