/*
 * Answers whether a feature is on from a remote JSON setting, of which Apply keeps only the active
 * environment's part.
 */
namespace Game.Platform;

/// <summary>Features that can be switched on and off without a new version of the app.</summary>
public interface IFeaturesAvailabilityService
{
    event Action? OnFeatureAvailabilityChanged;

    bool IsFeatureAvailable(string? featureName);
}

public sealed class FeaturesAvailabilityService : IFeaturesAvailabilityService, IDisposable
{
    const string AvailabilityRemoteKey = "features_availability";

    readonly RemoteSetting setting;
    Dictionary<string, bool?> featureAvailability = [];

    public FeaturesAvailabilityService(IRemoteConfig config) => setting = new(config, AvailabilityRemoteKey, Apply);

    public event Action? OnFeatureAvailabilityChanged;

    /// <summary>
    /// Only an explicit true counts; an unknown name, a null value and a null name all mean off.
    /// </summary>
    public bool IsFeatureAvailable(string? featureName) => featureName is not null && featureAvailability.GetValueOrDefault(featureName) == true;

    public void Dispose() => setting.Dispose();

    void Apply(string json)
    {
        SafeJsonSerializer.TryDeserialize<Dictionary<string, Dictionary<string, bool?>?>>(json, out var environments);
        // Replaces the whole map, so a missing environment turns every feature off. It is set
        // before the event, so that handlers who ask get the new answers.
        featureAvailability = environments?.GetValueOrDefault(AppDeclinationManager.AppDeclination.ActiveEnvironment.EnvironmentKey() ?? "") ?? [];
        OnFeatureAvailabilityChanged?.Invoke();
    }
}
