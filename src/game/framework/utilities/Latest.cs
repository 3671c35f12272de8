namespace FenloLib;

/// <summary>Work that may be started anew while it still runs: only the newest run counts.</summary>
/// <param name="owner">Ends every run.</param>
public sealed class Latest(CancellationToken owner = default)
{
    CancellationTokenSource? run;

    public bool IsRunning => run is { IsCancellationRequested: false };

    /// <summary>Ends the run before. The token tells whether this one still counts.</summary>
    public CancellationToken Start()
    {
        Stop();
        run = CancellationTokenSource.CreateLinkedTokenSource(owner);
        return run.Token;
    }

    public void Stop()
    {
        var ended = run;
        run = null;
        ended?.Cancel();
        ended?.Dispose();
    }
}
