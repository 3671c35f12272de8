namespace Game.Ui;

/// <summary>For work that is started anew while it may still run.</summary>
public static class CancellationTokenHelper
{
    public static void CancelAndDispose(ref CancellationTokenSource? source)
    {
        var cancelled = source;
        source = null;
        cancelled?.Cancel();
        cancelled?.Dispose();
    }

    /// <summary>Ends the former work and gives the next one a source of its own, which the outside token cancels too.</summary>
    public static CancellationTokenSource Reset(ref CancellationTokenSource? source, CancellationToken outside = default)
    {
        CancelAndDispose(ref source);
        return source = CancellationTokenSource.CreateLinkedTokenSource(outside);
    }
}
