namespace Game.Video;

/// <summary>Gives the settings that the program was started with, or the defaults.</summary>
public sealed class DefaultStreamSettingsProvider(StreamSettings? settings = null) : IStreamSettingsProvider
{
    public StreamSettings Current { get; } = settings ?? StreamSettings.Default;
}
