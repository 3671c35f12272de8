using System.Net.Http.Json;
using System.Text.Json;
using Game.Tests.Framework;
using Practice.Tests;

namespace Game.Tests.Platform;

/// <summary>A phone with nothing on it, and hosted services of the test's own that it can reach.</summary>
internal sealed class PracticePhone : IDisposable
{
    // Without a phone, real time.
    static TestClock clock = new();

    readonly TemporaryData data = new();
    readonly string addressBefore = AppDeclinationManager.AppDeclination.ActiveUrl;
    readonly TestServer server;

    /// <param name="speed">How much faster than real time the app and its services run.</param>
    public PracticePhone(double speed = 1)
    {
        server = Task.Run(() => ReadyServer.TakeAsync(speed)).Result;
        clock = server.Clock;
        AppDeclinationManager.UseBackEnd(server.Address);
        StartApp();
    }

    public RecordingLog Log { get; private set; } = null!;

    /// <summary>Ends the app, if it runs, and starts it again with what is on disk.</summary>
    public void StartApp()
    {
        EndApp();
        Preferences.Open(Path.Combine(Application.DataFolder, "preferences.json"));
        Log = new RecordingLog();
    }

    public void StartServices()
    {
        Run(HostedServicesCore.Instance.InitializeAsync);
        Until(() => HostedRemoteConfig.Instance.RcStatus is RcStatus.Fetched or RcStatus.FetchingError);
    }

    /// <param name="seconds">Of real time.</param>
    public static void Until(Func<bool> condition, double seconds = 10) => Pace.Until(condition, clock, seconds * clock.Speed);

    public static T Run<T>(Func<Task<T>> work)
    {
        Task<T>? task = null;
        Loop.Post(() => task = Begin());
        Until(() => task is { IsCompleted: true });
        return task!.GetAwaiter().GetResult();

        // What fails before its first wait must reach the test too.
        async Task<T> Begin() => await work();
    }

    public static void Run(Func<Task> work) => Run(async () =>
    {
        await work();
        return true;
    });

    /// <summary>Taps a choice of the phone's dialog once it is there and can have been read.</summary>
    public static void Tap(string choice)
    {
        Until(() => Scene.FindObject("PhoneDialog") is { IsAlive: true });
        Loop.Step(0.6f);
        TestInput.Tap(Scene.FindObject(choice)!.Get<Button>()!);
        Loop.Step();
    }

    public void Do(object happening) => server.Http.PostAsJsonAsync("/practice/control", happening).Result.EnsureSuccessStatusCode();

    public void Switch(object switches) => server.Http.PatchAsJsonAsync("/practice/control", switches).Result.EnsureSuccessStatusCode();

    public JsonElement[] Read(string path) => server.Http.GetFromJsonAsync<JsonElement[]>(path).Result!;

    public void Dispose()
    {
        clock = new();
        EndApp();
        Preferences.Open(null);
        AppDeclinationManager.UseBackEnd(addressBefore);
        // The frame loop runs no more: nothing here may wait for it.
        Task.Run(() => server.DisposeAsync().AsTask()).Wait();
        data.Dispose();
    }

    void EndApp()
    {
        Application.Quit();
        Loop.Step();
        Log?.Dispose();
        PhoneDialog.Reset();
        // Nobody who listened to the services hears the next test's news.
        HostedServicesCore.Reset();
        Loop.Reset();
    }
}
