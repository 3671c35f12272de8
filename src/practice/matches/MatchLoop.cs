namespace Practice.Matches;

/// <summary>Everything about matches takes turns here, waits included, so that none of their state needs a lock.</summary>
public sealed class MatchLoop(TimeProvider clock, IHostApplicationLifetime server, ILogger<MatchLoop> log)
{
    readonly TaskFactory turns = new(new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    public Task<T> Run<T>(Func<T> work) => turns.StartNew(work);

    public Task PauseAsync(double seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), clock, server.ApplicationStopping);

    /// <summary>For what nobody waits for. What goes wrong is logged.</summary>
    public void Post(Func<Task> work) => turns.StartNew(async () =>
    {
        try
        {
            await work();
        }
        catch (OperationCanceledException) when (server.ApplicationStopping.IsCancellationRequested)
        {
        }
        catch (Exception exception)
        {
            log.LogError(exception, "Something went wrong in a match");
        }
    });

    public void Post(Action work) => Post(() =>
    {
        work();
        return Task.CompletedTask;
    });
}
