using System.Text.Json;
using Engine;
using FenloLib.Modules.AppDeclination;

namespace Game.Platform;

public sealed class FeaturesAvailabilityService : IFeaturesAvailabilityService, IDisposable
{
    const string AvailabilityRemoteKey = "features_availability";

    readonly IRemoteConfig config;
    Dictionary<string, bool?> featureAvailability = [];

    public FeaturesAvailabilityService(IRemoteConfig config)
    {
        this.config = config;
        config.OnConfigFetched += OnFetched;
        // The first attempt may have ended before anybody asked for this service.
        if (config.RcStatus is RcStatus.FetchingError or RcStatus.ActivationError or RcStatus.Fetched)
            OnFetched();
    }

    public event Action? OnFeatureAvailabilityChanged;

    public bool IsFeatureAvailable(string? featureName) => featureName is not null && featureAvailability.GetValueOrDefault(featureName) == true;

    public void Dispose() => config.OnConfigFetched -= OnFetched;

    void OnFetched() => UpdateAsync().Forget();

    async Task UpdateAsync()
    {
        featureAvailability = Read(await config.GetStringAsync(AvailabilityRemoteKey));
        OnFeatureAvailabilityChanged?.Invoke();
    }

    static Dictionary<string, bool?> Read(string json)
    {
        try
        {
            var environments = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, bool?>?>>(json);
            return environments?.GetValueOrDefault(AppDeclinationManager.AppDeclination.ActiveEnvironment.EnvironmentKey() ?? "") ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
