using Newtonsoft.Json;

namespace Game.Analytics;

/// <summary>What the back end hears about where this installation came from. All keys are written, those without a value as null.</summary>
public sealed record MarketingAttributionRequestDto
{
    [JsonProperty("appsflyerId")]
    public string? AttributionId { get; init; }

    public string? BundleIdentifier { get; init; }

    public string? AppId { get; init; }

    public string? Idfa { get; init; }

    public string? Idfv { get; init; }

    public string? AdvertisingId { get; init; }

    public string? Oaid { get; init; }

    public int? Att { get; init; }

    public string? DeviceModel { get; init; }

    public string? FcmToken { get; init; }

    public static MarketingAttributionRequestDto From(DeviceAttributionModel device) => new()
    {
        AttributionId = device.AttributionId,
        BundleIdentifier = device.BundleId,
        AppId = device.AttributionAppId,
        Idfa = device.Idfa,
        Idfv = device.Idfv,
        AdvertisingId = device.AdvertisingId,
        Att = device.Att,
        DeviceModel = device.DeviceModel,
        FcmToken = device.FcmToken,
    };
}
