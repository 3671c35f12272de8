namespace Game.Platform;

/// <summary>Features that can be switched on and off without a new version of the app.</summary>
public interface IFeaturesAvailabilityService
{
    event Action? OnFeatureAvailabilityChanged;

    bool IsFeatureAvailable(string? featureName);
}
