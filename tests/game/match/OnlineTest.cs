using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json;
using Autofac;
using Engine;
using Game.Backend;
using Game.Content;
using Game.Match;
using Game.Session;
using Game.Tests.Backend;
using Game.Tests.Framework;
using Game.Tests.Platform;
using Game.Tests.Ui;
using Practice;
using Practice.Tests;

namespace Game.Tests.Match;

/// <summary>The real client of a guest who has just signed in, and the real practice back end. Time passes faster for both.</summary>
public abstract class OnlineTest : UiTest, INetworkConnectionSettingsService
{
    const double Speed = 8;

    readonly string folder = Directory.CreateTempSubdirectory("practice-").FullName;
    readonly TemporaryData data = new();
    readonly TestClock clock = new(Speed);
    readonly PracticeServer server;
    readonly HttpClient http;

    protected OnlineTest()
    {
        server = Outside(() => PracticeServer.StartAsync(0, folder, clock));
        http = new HttpClient { BaseAddress = new Uri(server.Address) };
        http.DefaultRequestHeaders.Add("X-Practice-Device", Guid.NewGuid().ToString());
        TokenStorage.Reset();
        Outside(SignInAsync);

        var builder = new ContainerBuilder();
        builder.RegisterInstance<TimeProvider>(clock);
        builder.RegisterType<Neighbours>().AsImplementedInterfaces().SingleInstance();
        ContentInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        builder.RegisterInstance(new ClientInfo(() => server.Address, "Android", "1.4.2.317", "Desktop", "Linux"));
        builder.RegisterInstance<INetworkConnectionSettingsService>(this).ExternallyOwned();
        builder.RegisterInstance(new SamplePlayer()).AsImplementedInterfaces();
        MatchInstaller.Install(builder);
        Services = builder.Build();
        foreach (var service in Services.Resolve<IEnumerable<IOnStart>>())
            service.Start();
    }

    NetworkConnectionSettings INetworkConnectionSettingsService.Current => NetworkConnectionSettings.Default;

    protected IContainer Services { get; }

    private protected RecordingLog Log { get; } = new();

    protected string PlayerId { get; private set; } = "";

    public override void Dispose()
    {
        Services.Dispose();
        Outside(async () =>
        {
            await server.DisposeAsync();
            return true;
        });
        http.Dispose();
        TokenStorage.Reset();
        Log.Dispose();
        data.Dispose();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Frames at the pace of the server until it holds.</summary>
    protected void Until(Func<bool> condition, double seconds = 30)
    {
        var last = Stopwatch.GetTimestamp();
        for (var passed = 0.0; !condition();)
        {
            if (passed > seconds)
                throw new TimeoutException($"Not within {seconds} s. Log:\n" + string.Join('\n', Log.Lines.TakeLast(40).Select(line => line.Message)));
            Thread.Sleep(2);
            var now = Stopwatch.GetTimestamp();
            var step = Stopwatch.GetElapsedTime(last, now).TotalSeconds * Speed;
            last = now;
            passed += step;
            Loop.Step((float)step);
        }
    }

    protected void Pass(double seconds)
    {
        var end = Clock.Now + seconds;
        Until(() => Clock.Now >= end, seconds + 5);
    }

    protected T Answer<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    protected void Do(object happening) => Outside(async () => (await http.PostAsJsonAsync("/practice/control", happening)).EnsureSuccessStatusCode());

    protected void Switch(object switches) => Outside(async () => (await http.PatchAsJsonAsync("/practice/control", switches)).EnsureSuccessStatusCode());

    protected JsonElement Ask(string method, string path, object? body = null) => Outside(() => AskAsync(method, path, body));

    async Task<bool> SignInAsync()
    {
        var user = await AskAsync("POST", "/hosted/identity/sign-in", new { provider = "guest" });
        var token = await AskAsync("POST", "/hosted/identity/token", new { forceRefresh = false });
        var pair = await AskAsync("POST", "/api/auth/login", new
        {
            provider = "guest",
            token = token.GetProperty("token").GetString(),
            userId = user.GetProperty("userId").GetString(),
        });
        TokenStorage.SaveAccessToken(pair.GetProperty("accessToken").GetString()!);
        TokenStorage.SaveRefreshToken(pair.GetProperty("refreshToken").GetString()!);
        PlayerId = (await AskAsync("GET", "/api/profile", null)).GetProperty("playerId").GetString()!;
        return true;
    }

    async Task<JsonElement> AskAsync(string method, string path, object? body)
    {
        using var request = new HttpRequestMessage(new System.Net.Http.HttpMethod(method), path) { Content = body is null ? null : JsonContent.Create(body) };
        if (TokenStorage.TryGetAccessToken(out var token))
            request.Headers.Add("Authorization", "Bearer " + token);
        using var response = await http.SendAsync(request);
        var answer = await response.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<JsonElement>();
        return answer.TryGetProperty("data", out var content) ? content : answer;
    }

    // The frame loop stands still meanwhile, so nothing may wait for it.
    static T Outside<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}
