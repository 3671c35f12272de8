/*
 * Names the time limit that RtspPlaybackWatchdog found exceeded, from which RtspStreamConnection
 * chooses its error.
 */
namespace Game.Video;

public enum RtspPlaybackProblem
{
    None = 0,
    NoFirstFrame = 1,
    Stalled = 2,
}
