using Media;

namespace Game.Video;

/// <summary>Plays one RTSP address, once.</summary>
public interface IRtspPlayer
{
    /// <summary>The end of the stream or an error. Comes through the main-thread queue.</summary>
    event Action<string>? OnFailed;

    bool IsHardwareDecoderLost { get; }

    /// <summary>Hands out the newest picture if it was not read before.</summary>
    bool TryReadFrame(FrameReader reader);

    /// <summary>Ends the player, on the thread pool unless <paramref name="blocking"/>. Nothing is raised afterwards.</summary>
    void Stop(bool blocking);
}
