using Newtonsoft.Json;

namespace Game.Backend;

public sealed class StartupConfigDto
{
    public AppVersionDto? AppVersion { get; init; }
}

public sealed class AppVersionDto
{
    [JsonProperty("minSupportedVersion", Required = Required.Always)]
    public string MinSupportedVersion { get; init; } = "";

    public string? MinRecommendedVersion { get; init; }

    public string? StoreUrl { get; init; }

    public int? SoftUpdateIntervalMinutes { get; init; }
}

public sealed class StartupConfigModel(StartupConfigDto? dto)
{
    public AppVersionModel AppVersion { get; } = new(dto?.AppVersion);
}

/// <summary>The versions of the app that the back end still wants to see.</summary>
public sealed class AppVersionModel(AppVersionDto? dto)
{
    const int DEFAULT_SOFT_UPDATE_INTERVAL_MINUTES = 1440;
    const string AnyVersion = "0.0.0.0";

    public string MinSupportedVersion { get; } = dto?.MinSupportedVersion ?? AnyVersion;

    public string MinRecommendedVersion { get; } = dto?.MinRecommendedVersion ?? AnyVersion;

    /// <summary>The store page on the web, for when the platform's own store does not open.</summary>
    public string? StoreUrl { get; } = dto?.StoreUrl;

    /// <summary>Time between two invitations to update.</summary>
    public TimeSpan SoftUpdateInterval { get; } =
        TimeSpan.FromMinutes(Math.Max(0, dto?.SoftUpdateIntervalMinutes ?? DEFAULT_SOFT_UPDATE_INTERVAL_MINUTES));
}
