namespace Game.Platform;

/// <summary>The push token that is known, and whether another one is on its way. A fetched one never replaces one that was received meanwhile.</summary>
internal sealed class PushTokenCache : IDisposable
{
    TaskCompletionSource settled = new();
    CancellationTokenSource? fetchTimeout;
    int receivedVersion, fetchStartVersion;

    public event Action<string>? TokenChanged;

    public string? Token { get; private set; }

    public bool IsFetching { get; private set; }

    public void BeginFetch(TimeSpan timeout)
    {
        if (IsFetching)
            return;
        IsFetching = true;
        fetchStartVersion = receivedVersion;
        if (Token is null)
            settled = new();
        fetchTimeout = new CancellationTokenSource();
        EndFetchAfterAsync(timeout, fetchTimeout.Token).Forget();
    }

    public void EndFetch()
    {
        Dispose();
        IsFetching = false;
        settled.TrySetResult();
    }

    /// <summary>Takes a token that the service sent on its own.</summary>
    public bool Set(string? token)
    {
        if (string.IsNullOrWhiteSpace(token))
            return false;
        receivedVersion++;
        return Store(token);
    }

    /// <summary>Takes the token that was asked for, unless something newer has come since.</summary>
    public bool SetFetched(string? token) => !string.IsNullOrWhiteSpace(token) && receivedVersion == fetchStartVersion && Store(token);

    /// <summary>A fetch that has waited for the token's deletion begins now.</summary>
    public void Clear()
    {
        Token = null;
        fetchStartVersion = ++receivedVersion;
        if (IsFetching && settled.Task.IsCompleted)
            settled = new();
    }

    public async Task<string?> GetTokenAsync(TimeSpan timeout, CancellationToken cancellation)
    {
        if (Token is null && IsFetching && timeout > TimeSpan.Zero)
            await settled.Task.WaitAsync(timeout, Clock.Real, cancellation).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        return Token;
    }

    /// <summary>Ends the timer of a running fetch.</summary>
    public void Dispose() => fetchTimeout?.Cancel();

    bool Store(string token)
    {
        if (token == Token)
            return false;
        Token = token;
        settled.TrySetResult();
        TokenChanged?.Invoke(token);
        return true;
    }

    async Task EndFetchAfterAsync(TimeSpan timeout, CancellationToken ended)
    {
        await Task.Delay(timeout, Clock.Real, ended);
        if (Token is null)
            Debug.LogWarning($"[PushTokenCache] No push token {timeout.TotalSeconds:0.#} s after the fetch started; not waiting for the fetch any more.");
        EndFetch();
    }
}
