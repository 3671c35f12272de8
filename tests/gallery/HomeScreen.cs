using Autofac;
using Engine;
using FenloLib.NavigationLayer;
using Game.Backend;
using Game.MainMenu;
using Game.Match;
using Game.Shop;
using Game.Ui;

/// <summary>The app's own home screen at each of its panels.</summary>
static class HomeScreen
{
    public static void Arena(SceneObject page) => Open(page, typeof(ArenaSubPanel));

    public static void Offers(SceneObject page)
    {
        Arena(page);
        Tween.After(0.5f, () => Scene.FindFirst<MenuTopBackground>()!.SetHasOffers(true));
    }

    public static void Shop(SceneObject page) => Open(page, typeof(ShopSubPanel));

    public static void Journey(SceneObject page) => Open(page, typeof(JourneySubPanel));

    public static void CashBubble(SceneObject page)
    {
        Arena(page);
        Tween.After(1, () => Mediator.Raise(new DisplayCashHeaderBubble()));
    }

    static void Open(SceneObject page, Type panel)
    {
        page.Add<Scope>();
        Loop.Post(() =>
        {
            Mediator.Raise(new OpenMenuScreen(PushMode.InFront, panel));
            Mediator.Raise(new TrophyRoadClaimableChanged(true));
        });
    }

    sealed class Scope : SceneScope
    {
        protected override void Configure(ContainerBuilder builder)
        {
            UiInstaller.Install(builder, Loading);
            HomeInstaller.Install(builder, Loading);
            builder.Single<SamplePlayer>();
            builder.Single<NetworkStatusModel>();
        }
    }
}
