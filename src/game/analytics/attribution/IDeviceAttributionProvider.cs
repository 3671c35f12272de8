namespace Game.Analytics;

/// <summary>What tells the back end which campaign brought this device.</summary>
public sealed record DeviceAttributionModel(
    string? AttributionId,
    string? Idfa,
    string? Idfv,
    string? AdvertisingId,
    int? Att,
    string? DeviceModel,
    string? BundleId,
    string? AttributionAppId,
    string? FcmToken)
{
    public DeviceAttributionModel WithoutFcmToken() => this with { FcmToken = null };
}

public interface IDeviceAttributionProvider
{
    /// <summary>Waits a short while for ids that are not there yet.</summary>
    Task<DeviceAttributionModel> GetAsync(CancellationToken token = default);
}
