/*
 * Checks what a login is told about the device it comes from. The first test builds the real
 * container on a practice phone, activates push and attribution, and asks the provider twice with
 * a change of the phone's settings between. The second builds the provider by hand without
 * starting anything, and moves time by frames to find where it stops waiting.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Platform;

public sealed class AttributionTests
{
    [Fact]
    public void A_login_tells_which_installation_it_comes_from()
    {
        using var phone = new PracticePhone();
        ActiveHostedAuthentication.BeforeSceneLoad();
        phone.StartServices();
        var builder = new ContainerBuilder();
        HostedServicesInstaller.Install(builder);
        AttributionInstaller.Install(builder);
        using var services = builder.Build();
        services.Resolve<IPushNotificationsActivation>().Activate();
        services.Resolve<IAttributionSdkWrapper>().SetCustomerUserId("player");

        PracticePhone.Run(() => services.Resolve<IAttributionStartup>().RunAsync(default));
        var provider = services.Resolve<IDeviceAttributionProvider>();
        var first = PracticePhone.Run(() => provider.GetAsync());
        PhoneSettings.Change(settings => settings.AdvertisingId = Guid.Empty);
        var second = PracticePhone.Run(() => provider.GetAsync());

        Assert.True(Guid.TryParse(first.AttributionId, out _));
        Assert.Equal(("Practice Phone", "com.tornvale.jentri", 32), (first.DeviceModel, first.AttributionAppId, first.FcmToken?.Length));
        // Compares all the record's values at once: with the advertising id emptied in the
        // settings, that one becomes null and the rest must stay.
        Assert.Equal(first with { AdvertisingId = null }, second);
        Assert.NotNull(first.AdvertisingId);
        Assert.NotNull(services.Resolve<IHostedAuth>());
    }

    [Fact]
    public void Without_an_answer_the_login_goes_on_after_three_seconds()
    {
        using var phone = new PracticePhone();
        var features = new FeaturesAvailabilityService(new SampleRemoteConfig { Value = "{}" });
        var provider = new DeviceAttributionProvider(new AttributionSdkWrapper(), new HostedPushReceiver(), features);
        var asking = provider.GetAsync();
        Loop.Step(2.9f);
        Assert.False(asking.IsCompleted);
        // 2.9 + 0.2 = 3.1 s is just past the limit; one more frame lets the waiting code finish
        // before Result is read.
        Loop.Step(0.2f);
        Loop.Step();
        Assert.Equal((null, null), (asking.Result.AttributionId, asking.Result.FcmToken));
    }
}
