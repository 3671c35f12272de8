/*
 * Outcomes of WebRtcRecoveryWatchdog.Check: nothing due, start an ICE restart, or which limit ran
 * out.
 */
namespace Game.Video;

public enum WebRtcRecoveryAction
{
    None = 0,
    StartIceRestart = 1,
    IceRestartTimedOut = 2,
    ResumeTimedOut = 3,
    FirstVideoTimedOut = 4,
    AllLost = 5,
}
