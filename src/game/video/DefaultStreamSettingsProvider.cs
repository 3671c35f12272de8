namespace Game.Video;

/// <summary>Gives the defaults, with the access token of the app's own settings, unless told others.</summary>
public sealed class DefaultStreamSettingsProvider(StreamSettings? settings = null) : IStreamSettingsProvider
{
    public StreamSettings Current => settings ?? StreamSettings.Default with { WhepAccessToken = AppDeclinationManager.AppDeclination.VideoAccessToken };
}
