/*
 * Checks how the app deals with a poor connection: the shared trouble dialog, the guard in front
 * of requests, the remote settings, the signal bars and the two ways to ping. The test class
 * itself is the view, the settings service and the status view, so the controllers under test
 * write into its fields and read its popup and Current. xUnit makes a new instance for each test
 * case, so none of this state carries over. Run moves the game on, and the dialog opens, closes
 * and hands out answers during it, not at the moment of a call or click.
 */
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Backend;

public sealed class ConnectionTests : UiTest, IConnectionIssueView, INetworkConnectionSettingsService, INetworkStatusView
{
    readonly PlainPopup popup;
    /// <summary>
    /// Grows by one with each SetContent, so its length tells how often the dialog was filled.
    /// </summary>
    readonly List<string> contents = [];
    int bars;

    public ConnectionTests() => popup = Add(PlainPopup.Build(PopupKind.Dialog));

    public event Action? TryAgainClicked;

    public event Action? CloseClicked;

    /// <summary>
    /// A test may replace the settings after the guard is built, so the guard has to read them at
    /// every evaluation.
    /// </summary>
    public NetworkConnectionSettings Current { get; private set; } = NetworkConnectionSettings.Default;

    IGenericPopup IConnectionIssueView.Popup => popup;

    void IConnectionIssueView.SetContent(string title, string message) => contents.Add(message);

    void INetworkStatusView.UpdateVisuals(int activeBars) => bars = activeBars;

    [Fact]
    public void All_who_have_trouble_share_one_dialog_and_its_first_answer()
    {
        using var dialog = new ConnectionIssueController(this);
        using var leaver = new CancellationTokenSource();
        // Three callers ask before anything runs. They share one dialog, and just the text of the
        // first reaches the view.
        var first = dialog.ShowConnectionIssueAndWait("first", default);
        var second = dialog.ShowRequestTimeoutAndWait(default);
        var left = dialog.ShowRequestTimeoutAndWait(leaver.Token);
        // Cancelling ends the wait of this caller alone; the dialog stays open for the other two.
        leaver.Cancel();
        Run(1);
        Assert.True(left.IsCanceled && popup.IsOpen);

        // Both buttons are pressed before the game moves on. The first press counts, so both
        // waiting callers get true and the press on close changes nothing.
        TryAgainClicked!();
        CloseClicked!();
        Assert.False(first.IsCompleted);
        Run(1);
        Assert.True(first.Result && second.Result && !popup.IsOpen);
        Assert.Equal(["first"], contents);

        // Once answered, the dialog starts afresh: it is filled a second time, and closing it
        // gives false.
        var next = dialog.ShowConnectionIssueAndWait("next", default);
        Run(1);
        CloseClicked!();
        Run(1);
        Assert.Equal((false, 2), (next.Result, contents.Count));

        // A question goes with the last one who wants to know, and is asked anew.
        using var last = new CancellationTokenSource();
        dialog.ShowConnectionIssueAndWait("withdrawn", last.Token).Forget();
        Run(1);
        last.Cancel();
        Run(1);
        Assert.False(popup.IsOpen);
        dialog.ShowConnectionIssueAndWait("again", default).Forget();
        Run(1);
        Assert.Equal((true, "again"), (popup.IsOpen, contents[^1]));
    }

    [Fact]
    public void Requests_wait_for_a_network_when_the_settings_say_so()
    {
        var issues = new TestConnectionIssues();
        // The network is reported as missing throughout, so the decisions below differ by the
        // settings and the player's answer alone.
        var guard = new InternetReachabilityGuard(issues, this, () => Reachability.NotReachable);
        var request = new HttpRequest(Game.Backend.HttpMethod.Get, "http://back.end", "x");
        Assert.Equal(RequestGuardDecision.Proceed, guard.EvaluateAsync(request, default).Result);
        Assert.Empty(issues.Shown);

        // The leading true switches the check on. The guard now asks the player: without a yes the
        // request is aborted, with one it is tried again.
        Current = new NetworkConnectionSettings(true, 500, 2, 2, 2, 5);
        Assert.Equal(RequestGuardDecision.Abort, guard.EvaluateAsync(request, default).Result);
        issues.Answer = true;
        Assert.Equal(RequestGuardDecision.Retry, guard.EvaluateAsync(request, default).Result);
    }

    [Fact]
    public void Remote_settings_are_kept_within_bounds_and_bad_ones_ignored()
    {
        // 7 bars are cut to 3 and 0.1 seconds raised to 0.5, while values that are not given take
        // their defaults.
        var remote = new SampleRemoteConfig { Value = """{"minBarsToPlay": 7, "pingIntervalSeconds": 0.1}""" };
        using var service = new NetworkConnectionSettingsService(remote);
        Assert.Equal(new NetworkConnectionSettings(false, 500, 3, 0.5f, 2, 5), service.Current);
        // The 3 from before must survive each bad value. Falling back to the defaults would show
        // as 2.
        foreach (var bad in new[] { "", "null", "no json", """{"sampleWindow": "many"}""", null })
        {
            remote.Value = bad;
            remote.Fetch();
            Assert.Equal(3, service.Current.MinBarsToPlay);
        }

        // A readable value replaces the settings as a whole: the bars it leaves out go back to 2
        // and don't stay at 3.
        remote.Value = """{"reachabilityCheckEnabled": true}""";
        remote.Fetch();
        Assert.Equal(new NetworkConnectionSettings(true, 500, 2, 2, 2, 5), service.Current);
    }

    [Theory]
    [InlineData(3, true, 1)]
    [InlineData(3, true, 166)]
    [InlineData(2, true, 100, 400, 200)]
    [InlineData(2, true, 100, 400, 200, 300)]
    [InlineData(1, false, 500)]
    [InlineData(0, false, 501)]
    [InlineData(3, true, 2000, 2000, 2000, 10, 10, 10, 10, 10)]
    public void The_median_of_the_last_pings_makes_the_bars(int bars, bool canPlay, params int[] pings)
    {
        // For 100, 400, 200 the median is 200, which makes two bars. In the last case the mean of
        // all pings would be about 756 and leave no bar, but the median is 10 and gives three.
        var line = new NetworkStatusController(this, new Pings(pings), this);
        // Before the first ping the player may play, so a missing measurement blocks nobody.
        Assert.True(line.CanPlay());
        // One refresh takes one ping from the queue; a further one would fail on the empty queue.
        foreach (var _ in pings)
            line.RefreshAsync(default).GetAwaiter().GetResult();
        // The parameter hides the field of the same name, hence "this" for what the view was told.
        Assert.Equal((bars, canPlay), (this.bars, line.CanPlay()));
    }

    [Fact]
    public void A_silent_or_lost_socket_leaves_the_ping_to_plain_http()
    {
        // Even a 404 is good enough for a ping, since the time it took is what counts.
        using var line = new Line().Answers(404, "");
        var socket = new SilentSocket();
        var http = new HttpPingProvider(new ClientInfo(() => "http://back.end/", "Android", "1", "Desktop", "Linux"), line);
        // This answer never comes, so the socket gives no result and HTTP is asked instead.
        Assert.InRange(Ping(new TaskCompletionSource().Task), 1, 1999);
        // Here the answer does come, but the connection is gone by then, so the result doesn't
        // count and HTTP is asked again.
        Assert.InRange(Ping(Task.CompletedTask, staysConnected: false), 1, 1999);
        Assert.Equal(["http://back.end/api/ping", "http://back.end/api/ping"], line.Sent.Select(sent => sent.Url));
        // An answer on a socket that stays connected is enough: the number of HTTP requests
        // remains 2.
        Assert.InRange(Ping(Task.CompletedTask), 1, 1999);
        Assert.Equal(2, line.Sent.Count);

        int Ping(Task answer, bool staysConnected = true)
        {
            (socket.IsConnected, socket.StaysConnected, socket.Answer) = (true, staysConnected, answer);
            return TestClient.Run(() => new LatencyPingProvider(new SocketPingProvider(socket), http).GetPingAsync(2, default));
        }
    }

    sealed class Pings(IEnumerable<int> pings) : IPingProvider
    {
        readonly Queue<int> pings = new(pings);

        public Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token) => Task.FromResult(pings.Dequeue());
    }

    sealed class SilentSocket : IPlayerSocketService
    {
        event Action IPlayerSocketService.Connected
        {
            add { }
            remove { }
        }

        event Action IPlayerSocketService.Disconnected
        {
            add { }
            remove { }
        }

        public bool IsConnected { get; set; }
        public bool StaysConnected { get; set; }
        public Task Answer { get; set; } = Task.CompletedTask;

        public async Task<T?> EmitWithAck<T>(string name, params object[] data)
        {
            // The connection changes before the answer arrives, so a caller that looks after its
            // await finds the socket lost.
            IsConnected = StaysConnected;
            await Answer;
            return default;
        }

        public void On(string name, Action<string?> handler)
        {
        }

        public void Off(string name, Action<string?> handler)
        {
        }

        public void OnWithAck(string name, Action<string?, Func<Task>> handler)
        {
        }

        public void OffWithAck(string name, Action<string?, Func<Task>> handler)
        {
        }

        public void Emit(string name, params object[] data)
        {
        }

        public void Reconnect()
        {
        }

        public Task WaitForConnection(CancellationToken token) => Task.CompletedTask;
    }
}
