namespace FenloLib.AudioLayer;

/// <summary>The app's sounds and music by key.</summary>
public sealed record AudioConfiguration
{
    /// <summary>Seconds of each half of a change of music.</summary>
    public float MusicFadeOutDuration { get; init; } = 0.6f;

    /// <summary>The clips of each key; one of them is picked anew at each playing.</summary>
    public required IReadOnlyDictionary<string, IReadOnlyList<GameAudioClip>> MultiAudioConfigs { get; init; }

    public GameAudioClip GetMultiAudioBasedOnKey(string key)
    {
        var clips = MultiAudioConfigs[key];
        return clips[Random.Shared.Next(clips.Count)];
    }
}
