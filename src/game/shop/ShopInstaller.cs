/*
 * Registers the shop in two steps: the payment services, and then what belongs to the main scene.
 * MainLifetimeScope calls InstallMain while that scene loads.
 */
using Autofac;
using Fenlo.Store;

namespace Game.Shop;

/// <summary>Everything about buying.</summary>
public static class ShopInstaller
{
    /// <summary>Payments, for the whole run.</summary>
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<PriceFormatSettingsService>();
        builder.Single<ShopResource>();
        builder.Single<GuestDepositGate>();
        builder.Single<StoreManager>();
        builder.Single<PurchaseRecoveryService>();
        builder.Single<AppleStorePurchaseStrategy>();
        builder.Single<GooglePlayPurchaseStrategy>();
        // The lambda runs when a session service is first asked for, not here, and its one result
        // is then kept.
        builder.Register(_ => ExternalBrowserSessions.Create()).SingleInstance();
        builder.Single<PgwPurchaseStrategy>();
        builder.Single<PurchaseFlowService>();
        builder.Single<ClaimableOffersResource>();
        builder.Single<ClaimableOffersService>();
    }

    /// <summary>The shop itself and its popups.</summary>
    /// <param name="scene">The scene being loaded, in which the home screen stands.</param>
    public static void InstallMain(ContainerBuilder builder, Scene scene)
    {
        // The view is looked up, not made, so it must already stand in the scene;
        // MainLifetimeScope runs HomeInstaller before this.
        builder.Ready(scene.First<ShopView>()!);
        builder.Single<ShopPanelController>();
        builder.Single<ClaimableOffersPopupPresenter>();
        scene.Add(BoostersInfoPopup.Create().Object);
        // This panel needs no registration to be opened: it listens for the OpenOutOfBalancePanel
        // message.
        scene.Add(OutOfBalancePanel.Create().Object);
        scene.Add(ClaimableOffersPopupPanel.Create().Object);
    }
}
