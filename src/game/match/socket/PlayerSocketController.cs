/*
 * Keeps one Socket.IO connection alive between sign-in and sign-out and passes its events to
 * handlers registered by name. Connect starts the loop in StayConnected, which renews the access
 * token if need be, opens a connection, stays in Listen until it ends, pauses and begins again.
 * Disconnect cancels that loop and closes the connection. Incoming events go through Loop.Post to
 * Dispatch, while Emit and EmitWithAck use the connection only while it is open and otherwise drop
 * the message. Handlers belong to the controller, not to a connection, and so outlive each
 * reconnect.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Game.Match;

/// <summary>Connects when the player signs in, and stays connected until he signs out.</summary>
public sealed partial class PlayerSocketController(ClientInfo client, IRefreshTokenSyncContext refresh, TimeProvider clock, CancellationToken ended)
    : IPlayerSocketService, IOnStart, IDisposable
{
    const string SocketPath = "/socket.io/";
    const int ReconnectDelayMs = 2000;
    static readonly TimeSpan ConnectionTimeout = TimeSpan.FromSeconds(5);
    static readonly TimeSpan TokenRefreshMargin = TimeSpan.FromSeconds(30);

    /// <summary>
    /// One combined delegate for each name. When the last handler goes, the entry stays with null,
    /// which Dispatch treats as nobody listening.
    /// </summary>
    readonly Dictionary<string, Action<string?>?> handlers = [];
    readonly Dictionary<string, Action<string?, Func<Task>>?> ackHandlers = [];
    /// <summary>
    /// Set by Listen once the handshake is done, and null again when listening ends or the player
    /// signs out.
    /// </summary>
    SocketIoConnection? connection;

    // The one that the app has closed itself, to hear anew how things stand.
    SocketIoConnection? renewed;

    // There while the app wants to be connected; cancelled with the sign-out.
    CancellationTokenSource? stay;

    public event Action? Connected;

    public event Action? Disconnected;

    public bool IsConnected => connection is { IsOpen: true };

    public void Start()
    {
        Mediator.Subscribe<UserLoggedIn>(OnLoggedIn, ended);
        Mediator.Subscribe<UserLoggedOut>(OnLoggedOut, ended);
    }

    public void Dispose() => Disconnect();

    /// <summary>
    /// Adding to a missing entry works because null plus a handler is that handler. One that is
    /// added twice runs twice, and each Off takes away one of them.
    /// </summary>
    public void On(string name, Action<string?> handler) => handlers[name] = handlers.GetValueOrDefault(name) + handler;

    public void Off(string name, Action<string?> handler) => handlers[name] = handlers.GetValueOrDefault(name) - handler;

    public void OnWithAck(string name, Action<string?, Func<Task>> handler) => ackHandlers[name] = ackHandlers.GetValueOrDefault(name) + handler;

    public void OffWithAck(string name, Action<string?, Func<Task>> handler) => ackHandlers[name] = ackHandlers.GetValueOrDefault(name) - handler;

    public void Emit(string name, params object[] data)
    {
        if (connection is { IsOpen: true } open)
            open.EmitAsync(name, data).Forget();
        else
            Debug.LogWarning($"[PlayerSocket]: emit '{name}' dropped (socket not connected).");
    }

    public async Task<T?> EmitWithAck<T>(string name, params object[] data)
    {
        if (connection is not { IsOpen: true } open)
        {
            Debug.LogWarning($"[PlayerSocket]: emitWithAck '{name}' dropped (socket not connected).");
            return default;
        }

        var answer = new TaskCompletionSource<string?>();
        // The answer is posted to the loop, so the code waiting for it goes on there. TrySetResult
        // ignores a second answer where SetResult would throw.
        open.Ask(name, data, text => Loop.Post(() => answer.TrySetResult(text)));
        try
        {
            return await answer.Task.WaitAsync(Network.LongestSilence, Clock.Real) is { } text ? Json.Read<T>(text) : default;
        }
        catch (JsonException failure)
        {
            Debug.LogWarning($"[PlayerSocket]: ack parse failed for '{name}': {failure.Message}");
        }
        catch (TimeoutException)
        {
            Debug.LogWarning($"[PlayerSocket]: no ack for '{name}' within {Network.LongestSilence.TotalSeconds}s.");
            // Gives up the connection that was asked, which by now need not be the one in the
            // field.
            open.Abandon();
        }

        return default;
    }

    public void Reconnect()
    {
        // Marked before closing, so that StayConnected recognises the end as intended and does not
        // raise Disconnected. Connected is raised as usual when the next one opens.
        renewed = connection;
        connection?.CloseAsync().Forget();
    }

    public Task WaitForConnection(CancellationToken token) => Wait.Until(() => IsConnected, token);

    void OnLoggedIn(UserLoggedIn _)
    {
        Debug.Log("[PlayerSocket]: UserLoggedIn received — connecting.");
        // While an earlier loop is still trying, this is not connected either; Connect then ends
        // that loop and starts a new one.
        if (!IsConnected)
            Connect();
    }

    void OnLoggedOut(UserLoggedOut _)
    {
        Debug.Log("[PlayerSocket]: UserLoggedOut received — disconnecting.");
        Disconnect();
    }

    void Connect()
    {
        Disconnect();
        stay = new CancellationTokenSource();
        StayConnected(stay.Token).Forget();
    }

    void Disconnect()
    {
        // Cancelled before the connection is closed: when Listen returns, the loop must find the
        // token cancelled, or it would report a loss and connect again.
        stay?.Cancel();
        stay = null;
        connection?.CloseAsync().Forget();
        connection = null;
    }

    async Task StayConnected(CancellationToken left)
    {
        // True at first, because nothing can be lost before a connection has opened. Set to false
        // by each success, it lets a row of failed attempts raise Disconnected just once.
        var isLossTold = true;
        while (true)
        {
            // The pause at the end counts from here. A connection that ends after 0.5 seconds
            // waits another 1.5; one that held for ten minutes waits no more.
            var started = Clock.Now;
            try
            {
                await RefreshIfExpiring();
                // The player may have signed out during the refresh. The exception passes both
                // catches, the second because of its condition, and so ends the loop.
                left.ThrowIfCancellationRequested();
                Debug.Log("[PlayerSocket]: connecting…");
                var opened = await SocketIoConnection.OpenAsync(Address(), Headers(), ConnectionTimeout, left);
                // Signing out while the handshake finishes leaves a connection that no field holds
                // yet, so it has to be closed here.
                if (left.IsCancellationRequested)
                {
                    await opened.CloseAsync();
                    return;
                }

                isLossTold = false;
                var reason = await Listen(opened);
                if (left.IsCancellationRequested)
                    return;
                Debug.LogWarning($"[PlayerSocket]: disconnected (reason: {reason}).");
                if (opened != renewed)
                    TellOfLoss();
            }
            catch (SocketIoRefusalException refusal) when (refusal.Message.Contains("unauthorized", StringComparison.OrdinalIgnoreCase))
            {
                Debug.LogWarning("[PlayerSocket]: unauthorized — refreshing token and retrying.");
                TellOfLoss();
                await Refresh();
                // Ends the session only if the refresh itself was refused. A refresh that failed
                // for another reason just leads to the next attempt.
                if (TokenStorage.HasRefreshToken && refresh.IsRefused && !left.IsCancellationRequested)
                    LogoutGate.EndSession();
            }
            catch (Exception failure) when (!left.IsCancellationRequested)
            {
                Debug.LogWarning($"[PlayerSocket]: connect attempt failed ({WithoutToken(failure.Message)}) — retrying in {ReconnectDelayMs}ms.");
                // After a failure the pause counts from now, so a slow attempt is followed by the
                // full two seconds too.
                started = Clock.Now;
                TellOfLoss();
            }

            // A connection that had lasted is renewed at once.
            await Wait.RealSeconds(started + ReconnectDelayMs / 1000.0 - Clock.Now, left);
        }

        void TellOfLoss()
        {
            if (isLossTold)
                return;
            isLossTold = true;
            foreach (var handler in Delegate.EnumerateInvocationList(Disconnected))
                Try(handler);
        }
    }

    async Task<string> Listen(SocketIoConnection opened)
    {
        // Set before Connected is raised, so that its handlers can already emit.
        connection = opened;
        Debug.Log("[PlayerSocket]: connected (handshake OK).");
        foreach (var handler in Delegate.EnumerateInvocationList(Connected))
            Try(handler);
        var reason = await opened.ListenAsync(happened =>
        {
            Debug.Log($"[PlayerSocket][OnAny] {happened.Name}\n{Readable(happened.Payload)}");
            Loop.Post(() => Dispatch(happened));
        });
        // After a quick sign-out and sign-in the field may hold the connection of a newer loop,
        // which must stay.
        if (connection == opened)
            connection = null;
        return reason;
    }

    /// <summary>
    /// An event reaches the plain handlers first, then those that answer. The latter get
    /// Acknowledge uncalled and decide themselves when to send it.
    /// </summary>
    void Dispatch(SocketIoEvent happened)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers.GetValueOrDefault(happened.Name)))
            Try(() => handler(happened.Payload));
        foreach (var handler in Delegate.EnumerateInvocationList(ackHandlers.GetValueOrDefault(happened.Name)))
            Try(() => handler(happened.Payload, happened.Acknowledge));
    }

    // Whoever fails must not keep the news from the others.
    static void Try(Action handle)
    {
        try
        {
            handle();
        }
        catch (Exception failure)
        {
            Debug.LogException(failure);
        }
    }

    async Task RefreshIfExpiring()
    {
        // A missing token counts as expired, as does one with less than 30 seconds to live.
        if (TokenStorage.TryGetAccessToken(out var token) && !AccessTokenExpiry.IsExpiringWithin(token, clock.GetUtcNow(), TokenRefreshMargin))
            return;
        Debug.Log("[JentriSocket]: stored access token expired or expiring - refreshing before the handshake.");
        await Refresh();
    }

    /// <summary>
    /// Does not pass a failure on: the handshake is tried with whatever token is stored, and
    /// StayConnected asks IsRefused instead of catching an exception.
    /// </summary>
    async Task Refresh()
    {
        try
        {
            if (TokenStorage.HasRefreshToken)
                await refresh.RunOnceOrWait();
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[JentriSocket]: token refresh failed: " + failure.Message);
        }
    }

    /// <summary>
    /// Built anew for each attempt, so a token just refreshed is used at once. An https back end
    /// gives wss, any other scheme ws.
    /// </summary>
    Uri Address()
    {
        TokenStorage.TryGetAccessToken(out var token);
        var server = new Uri(client.BackEndUrl());
        return new UriBuilder(server)
        {
            Scheme = server.Scheme == Uri.UriSchemeHttps ? Uri.UriSchemeWss : Uri.UriSchemeWs,
            Path = SocketPath,
            Query = "EIO=4&transport=websocket&token=" + Uri.EscapeDataString(token ?? ""),
        }.Uri;
    }

    Dictionary<string, string> Headers() => new() { ["X-Platform"] = client.Platform, ["X-App-Version"] = client.AppVersion };

    /// <summary>
    /// Event payloads go through both maskings before they reach the log.
    /// </summary>
    static string? Readable(string? payload) =>
        payload is null ? null : WithoutToken(StreamAddress.MaskIn(RestMessageUtils.GetPrettyBody(payload) ?? ""));

    static string WithoutToken(string text) => TokenInAddress.Replace(text, "token=…");

    /// <summary>
    /// Stops at an ampersand, a blank or a quote, so "token=abc&amp;x=1" becomes "token=…&amp;x=1"
    /// and the rest stays readable.
    /// </summary>
    [GeneratedRegex("""token=[^&\s"']+""", RegexOptions.IgnoreCase)]
    static partial Regex TokenInAddress { get; }
}
