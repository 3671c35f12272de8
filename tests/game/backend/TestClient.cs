using Game.Tests.Framework;
using Game.Tests.Platform;
using Practice.Tests;

namespace Game.Tests.Backend;

/// <summary>The whole client of the back end over a line of the test's own, with nothing stored from before.</summary>
internal sealed class TestClient : IDisposable, INetworkConnectionSettingsService
{
    readonly TemporaryData data;

    public TestClient(string address = "http://back.end")
    {
        OnTheLoop(Loop.Reset);
        Mediator.Reset();
        Preferences.Open(null);
        data = new TemporaryData();
        TokenStorage.Reset();
        Log = new RecordingLog();
        Http = address == "http://back.end" ? new EngineHttpService(new HttpClient(Line) { Timeout = TimeSpan.FromSeconds(5) }) : new EngineHttpService();
        Client = new ClientInfo(() => address, "Android", "1.4.2.317", "Desktop", "Linux");
        Factory = StartAgain();
    }

    public Line Line { get; } = new();
    public RecordingLog Log { get; }
    public ManualClock Clock { get; } = new();
    public TestConnectionIssues ConnectionIssues { get; } = new();
    public ClientInfo Client { get; }
    public IHttpService Http { get; }
    public RestFactory Factory { get; private set; }
    public NetworkConnectionSettings Current { get; set; } = NetworkConnectionSettings.Default;

    /// <summary>What a restart of the app finds: the preferences, nothing else.</summary>
    public RestFactory StartAgain()
    {
        Factory?.Dispose();
        return Factory = new RestFactory(Http, new ResponseMessageProcessor(), Client, Clock, ConnectionIssues, this);
    }

    /// <summary>Runs the frame loop until the work is done.</summary>
    /// <param name="clock">Of the server that it waits for; without one time flies.</param>
    public static T Run<T>(Func<Task<T>> work, double atMost = 30, TestClock? clock = null)
    {
        Task<T>? task = null;
        OnTheLoop(() =>
        {
            Loop.Post(() => task = work());
            if (clock is null)
                Loop.StepUntil(() => task is { IsCompleted: true }, atMost);
            else
                Pace.Until(() => task is { IsCompleted: true }, clock, atMost);
        });
        return task!.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Factory.Dispose();
        Log.Dispose();
        TokenStorage.Reset();
        data.Dispose();
    }

    // Afterwards the test's own waits must not wait for frames that nobody runs.
    static void OnTheLoop(Action work)
    {
        var before = SynchronizationContext.Current;
        try
        {
            work();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(before);
        }
    }
}

internal sealed class ManualClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}

/// <summary>Answers the connection dialog at once and notes what it would have shown.</summary>
internal sealed class TestConnectionIssues : IConnectionIssueController
{
    public bool Answer { get; set; }

    public List<string> Shown { get; } = [];

    public Task<bool> ShowInternetReachabilityAndWait(CancellationToken token) => Show("no network");

    public Task<bool> ShowRequestTimeoutAndWait(CancellationToken token) => Show("time-out");

    public Task<bool> ShowConnectionIssueAndWait(string message, CancellationToken token) => Show(message);

    public Task<bool> ShowPoorConnectionAndWait(CancellationToken token) => Show("poor connection");

    Task<bool> Show(string what)
    {
        Shown.Add(what);
        return Task.FromResult(Answer);
    }
}
