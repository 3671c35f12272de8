namespace FenloLib;

/// <summary>For what must not outlive the player's session: its token ends when he is signed out, and when it is disposed.</summary>
public sealed class UntilSignOut : IDisposable
{
    readonly CancellationTokenSource end;

    /// <param name="owner">Ends it too.</param>
    public UntilSignOut(CancellationToken owner = default)
    {
        end = CancellationTokenSource.CreateLinkedTokenSource(owner);
        Token = end.Token;
        Mediator.Subscribe<OpenLogOut>(_ => End(), Token);
    }

    public CancellationToken Token { get; }

    public void Dispose()
    {
        End();
        end.Dispose();
    }

    // The sign-out may have ended other work before, which has disposed of this.
    void End()
    {
        if (!Token.IsCancellationRequested)
            end.Cancel();
    }
}
