using Autofac;
using Engine;
using FenloLib.NavigationLayer;
using Game.Analytics;
using Game.Match;
using Game.Profile;
using Game.Shop;
using Game.Tutorial;

namespace Game.MainMenu;

/// <summary>The home screen.</summary>
public static class HomeInstaller
{
    /// <param name="scene">The scene being loaded; the home screen will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        scene.Add(MenuRotator.Create().Object);

        // Each gives way to the real one when its feature is built.
        builder.Single<NoTutorials>();
        builder.Single<NoTrophyRoad>();
        builder.Single<NoDeposits>();
        builder.Single<SilentTrophyRoadAnalytics>();
    }

    private sealed class NoTutorials : ITutorialController
    {
        public bool IsTutorialWarmedUp(IdTutorial id) => false;

        public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token) => Task.CompletedTask;

        public Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token) => Task.FromResult(false);
    }

    private sealed class NoTrophyRoad : ITrophyRoadClaimStatus
    {
        public bool HasClaimableReward => false;

        public Task Refresh() => Task.CompletedTask;
    }

    /// <summary>Nobody pays yet, so nobody needs to be stopped.</summary>
    private sealed class NoDeposits : IGuestDepositGate
    {
        public Task<bool> EnsureCanDepositAsync(CancellationToken token) => Task.FromResult(true);
    }

    private sealed class SilentTrophyRoadAnalytics : ITrophyRoadAnalytics
    {
        public void Track_JourneyOpen()
        {
        }
    }
}
