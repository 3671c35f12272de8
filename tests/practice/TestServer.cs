using System.Net.Http.Json;
using System.Text.Json;
using Microsoft.Extensions.DependencyInjection;

namespace Practice.Tests;

/// <summary>A server of the test's own, with an empty folder that outlives restarts and goes with the test.</summary>
public sealed class TestServer : IAsyncDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("practice-").FullName;
    PracticeServer server = null!;

    public required TestClock Clock { get; init; }
    public string Address => server.Address;
    public HttpClient Http { get; private set; } = null!;

    public T Get<T>() where T : notnull => server.Services.GetRequiredService<T>();

    public static async Task<TestServer> StartAsync(double speed = 1)
    {
        var server = new TestServer { Clock = new TestClock(speed) };
        await server.StartAgainAsync();
        return server;
    }

    public async Task RestartAsync()
    {
        await server.DisposeAsync();
        await StartAgainAsync();
    }

    public async Task<JsonElement> SwitchAsync(object switches) =>
        await ReadAsync(await Http.PatchAsJsonAsync("/practice/control", switches));

    public async Task DoAsync(object happening) => (await Http.PostAsJsonAsync("/practice/control", happening)).EnsureSuccessStatusCode();

    public static async Task<JsonElement> ReadAsync(HttpResponseMessage answer) => await answer.Content.ReadFromJsonAsync<JsonElement>();

    public async ValueTask DisposeAsync()
    {
        Http.Dispose();
        await server.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
    }

    async Task StartAgainAsync()
    {
        server = await PracticeServer.StartAsync(0, Folder, Clock);
        Http?.Dispose();
        Http = new HttpClient { BaseAddress = new Uri(server.Address) };
    }
}
