namespace Game.Video;

public interface IStreamConnectionFactory
{
    /// <param name="matchId">Asked for the current match whenever a log line names it.</param>
    /// <returns>A connection that has not started yet.</returns>
    IStreamConnection Create(MachineStreamModel stream, Func<string?>? matchId = null);
}
