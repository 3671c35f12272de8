/*
 * Carries the device's attribution data to the back end as JSON. From copies a
 * DeviceAttributionModel into a new record, and the JsonProperty names, not the C# names, decide
 * the keys, so a property can be renamed freely but a key cannot.
 */
using Game.Analytics;
using Newtonsoft.Json;

namespace Game.Session;

/// <summary>What the back end hears about where this installation came from. All keys are written, those without a value as null.</summary>
public sealed record MarketingAttributionRequestDto
{
    [JsonProperty("appsflyerId")]
    public string? AttributionId { get; init; }

    [JsonProperty("bundleIdentifier")]
    public string? BundleIdentifier { get; init; }

    [JsonProperty("appId")]
    public string? AppId { get; init; }

    [JsonProperty("idfa")]
    public string? Idfa { get; init; }

    [JsonProperty("idfv")]
    public string? Idfv { get; init; }

    [JsonProperty("advertisingId")]
    public string? AdvertisingId { get; init; }

    [JsonProperty("oaid")]
    public string? Oaid { get; init; }

    [JsonProperty("att")]
    public int? Att { get; init; }

    [JsonProperty("deviceModel")]
    public string? DeviceModel { get; init; }

    [JsonProperty("fcmToken")]
    public string? FcmToken { get; init; }

    /// <summary>
    /// Some names change on the way: BundleId becomes BundleIdentifier, and AttributionAppId
    /// becomes AppId. Oaid is not set here, so its key goes out as null.
    /// </summary>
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
