using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json;
using FenloLib.Modules.AppDeclination;
using Game.Tests.Framework;
using Practice;
using Xunit;

namespace Game.Tests.Platform;

/// <summary>A phone with nothing on it, and hosted services of the test's own that it can reach.</summary>
internal sealed class PracticePhone : IDisposable
{
    readonly TemporaryData data = new();
    readonly string folder = Directory.CreateTempSubdirectory("practice-").FullName;
    readonly string addressBefore = AppDeclinationManager.AppDeclination.ActiveUrl;
    readonly PracticeServer server;
    readonly HttpClient http;

    public PracticePhone()
    {
        server = Task.Run(() => PracticeServer.StartAsync(0, folder)).Result;
        http = new HttpClient { BaseAddress = new Uri(server.Address) };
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
        HostedServicesCore.Reset();
    }

    public void StartServices()
    {
        Run(HostedServicesCore.Instance.InitializeAsync);
        Until(() => HostedRemoteConfig.Instance.RcStatus is RcStatus.Fetched or RcStatus.FetchingError);
    }

    /// <summary>Frames at the pace of the real time, by which the services answer.</summary>
    public static void Until(Func<bool> condition)
    {
        var started = Stopwatch.StartNew();
        var shown = TimeSpan.Zero;
        while (!condition())
        {
            Assert.True(started.Elapsed.TotalSeconds < 30, "It has not happened within 30 s.");
            Thread.Sleep(1);
            var now = started.Elapsed;
            Loop.Step((float)(now - shown).TotalSeconds);
            shown = now;
        }
    }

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

    /// <summary>Taps a choice of the phone's dialog once it is there.</summary>
    public static void Tap(string choice)
    {
        Until(() => Scene.FindObject("PhoneDialog") is { IsAlive: true });
        Loop.Step();
        TestInput.Tap(Scene.FindObject(choice)!.Get<Button>()!);
        Loop.Step();
    }

    public void Do(object happening) => http.PostAsJsonAsync("/practice/control", happening).Result.EnsureSuccessStatusCode();

    public void Switch(object switches) => http.PatchAsJsonAsync("/practice/control", switches).Result.EnsureSuccessStatusCode();

    public JsonElement[] Read(string path) => http.GetFromJsonAsync<JsonElement[]>(path).Result!;

    public void Dispose()
    {
        EndApp();
        Preferences.Open(null);
        AppDeclinationManager.UseBackEnd(addressBefore);
        http.Dispose();
        // The frame loop runs no more: nothing here may wait for it.
        Task.Run(() => server.DisposeAsync().AsTask()).Wait();
        Directory.Delete(folder, recursive: true);
        data.Dispose();
    }

    void EndApp()
    {
        Application.Quit();
        Loop.Step();
        Log?.Dispose();
        PhoneDialog.Reset();
        Loop.Reset();
    }
}
