using Media;

namespace Game.Video;

/// <summary>Makes the receiving ends of video connections.</summary>
public interface IVideoReceivers
{
    /// <summary>Why there can't be any, in a sentence, or null.</summary>
    string? Missing { get; }

    /// <param name="streamAddress">Where the video is negotiated: a machine on this computer is reached without a network.</param>
    IVideoReceiver Create(string streamAddress, string stunServer);
}
