/*
 * Registers the attribution classes with the Autofac container; NoTrackingConsent takes the part
 * of the consent, so no question is ever asked.
 */
using Autofac;

namespace Game.Analytics;

public static class AttributionInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<NoTrackingConsent>();
        builder.Single<DeviceAttributionProvider>();
        builder.Single<AttributionStartup>();
        builder.Single<AttributionCustomerIdUpdater>();
        builder.Single<MarketingAttributionResource>();
        builder.Single<MarketingAttributionUpdater>();
    }
}
