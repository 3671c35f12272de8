/*
 * Collects the ids of this device and installation into one DeviceAttributionModel. GetAsync
 * starts the push token request, polls the attribution SDK for its install id meanwhile and awaits
 * the token last. Both waits get Patience as their limit, and an id still missing then is left
 * null.
 */
namespace Game.Analytics;

public sealed class DeviceAttributionProvider(IAttributionSdkWrapper attribution, IPushTokenProvider pushTokens, IFeaturesAvailabilityService features) : IDeviceAttributionProvider
{
    const string PushTokenFeature = "fcm_token";
    const double PollSeconds = 0.1;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    public async Task<DeviceAttributionModel> GetAsync(CancellationToken token = default)
    {
        // Started before the install id is awaited, so that the two waits overlap: about 3 s at
        // worst instead of 6.
        var pushToken = GetPushTokenAsync(token);
        var installId = await GetInstallIdAsync(token);
        return new DeviceAttributionModel(
            AttributionId: installId,
            Idfa: null,
            Idfv: null,
            AdvertisingId: PhoneSettings.Load().AdvertisingId is var id && id != Guid.Empty ? id.ToString() : null,
            Att: null,
            DeviceModel: Native.DeviceModel is { } model && !string.IsNullOrWhiteSpace(model) ? model : null,
            BundleId: AppDeclinationManager.AppDeclination.BundleId,
            AttributionAppId: attribution.AppId,
            FcmToken: await pushToken);
    }

    async Task<string?> GetInstallIdAsync(CancellationToken token)
    {
        var end = Clock.Now + Patience.TotalSeconds;
        // An id that is already there costs no wait; otherwise there are about 30 looks, 0.1 s
        // apart.
        while (attribution.GetAttributionId() is null && Clock.Now < end)
            await Wait.RealSeconds(PollSeconds, token);
        var id = attribution.GetAttributionId();
        if (id is null)
            Debug.LogWarning($"[Attribution] Not ready after {Patience.TotalSeconds} s; sent without the install id.");
        return id;
    }

    async Task<string?> GetPushTokenAsync(CancellationToken token)
    {
        if (!features.IsFeatureAvailable(PushTokenFeature))
            return null;
        var pushToken = await pushTokens.GetTokenAsync(Patience, token);
        return string.IsNullOrWhiteSpace(pushToken) ? null : pushToken;
    }
}
