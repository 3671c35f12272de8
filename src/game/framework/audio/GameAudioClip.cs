using System.Text.Json.Serialization;

namespace FenloLib.AudioLayer;

/// <summary>A sound and how loud the app plays it.</summary>
public sealed class GameAudioClip
{
    /// <summary>The name of the sound's recipe.</summary>
    public string Audio { init => AudioToPlay = AudioClip.Find(value); }

    [JsonIgnore]
    public AudioClip? AudioToPlay { get; init; }

    public float Volume { get; init; } = 1;
}
