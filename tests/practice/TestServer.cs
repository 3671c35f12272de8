using System.Net.Http.Json;
using System.Text.Json;
using Microsoft.Extensions.DependencyInjection;

namespace Practice.Tests;

/// <summary>A server of the test's own, with an empty folder and an address that outlive restarts and go with the test.</summary>
public sealed class TestServer : IAsyncDisposable
{
    PracticeServer? server;

    public string Folder { get; } = Directory.CreateTempSubdirectory("practice-").FullName;
    public required TestClock Clock { get; init; }
    public string Address { get; private set; } = "";

    // The tester is always heard, whatever becomes of the apps' connections.
    public HttpClient Http { get; } = new(new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.Zero });

    /// <summary>Between this server and the apps of this process.</summary>
    public TestLine Line => field ??= new(Http.BaseAddress!.Port);

    public T Get<T>() where T : notnull => server!.Services.GetRequiredService<T>();

    public static async Task<TestServer> StartAsync(double speed = 1)
    {
        var server = new TestServer { Clock = new TestClock(speed) };
        await server.StartAgainAsync();
        server.Http.BaseAddress = new Uri(server.Address);
        return server;
    }

    public async Task StopAsync()
    {
        if (server is not null)
            await server.DisposeAsync();
        server = null;
    }

    public async Task StartAgainAsync()
    {
        server = await PracticeServer.StartAsync(Http.BaseAddress?.Port ?? 0, Folder, Clock);
        Address = server.Address;
    }

    public async Task RestartAsync()
    {
        await StopAsync();
        await StartAgainAsync();
    }

    /// <summary>Turns the tester's switches.</summary>
    public async Task<JsonElement> SwitchAsync(object switches) =>
        await ReadAsync(await Http.PatchAsJsonAsync("/practice/control", switches));

    /// <summary>Lets something happen now.</summary>
    public async Task DoAsync(object happening) => (await Http.PostAsJsonAsync("/practice/control", happening)).EnsureSuccessStatusCode();

    /// <summary>Every switch to its default, every fault gone.</summary>
    public async Task ResetAsync() => (await Http.DeleteAsync("/practice/control")).EnsureSuccessStatusCode();

    public static async Task<JsonElement> ReadAsync(HttpResponseMessage answer) => await answer.Content.ReadFromJsonAsync<JsonElement>();

    public async ValueTask DisposeAsync()
    {
        Http.Dispose();
        await StopAsync();
        TestFolder.Delete(Folder);
    }
}
