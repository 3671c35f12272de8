using System.Net.Http.Json;
using System.Text.Json;
using Practice;
using Practice.Tests;

namespace Play.Tests;

/// <summary>A practice back end of the tests' own, on one address for as long as it lives. Its time passes as fast as the player's.</summary>
public sealed class BackEnd : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("practice-").FullName;
    readonly TestClock clock = new(AutomaticPlayer.Speed);
    readonly HttpClient http = new();
    PracticeServer? server;

    public BackEnd() => Start();

    public string Address { get; private set; } = "";

    public void Start()
    {
        var port = Address.Length == 0 ? 0 : new Uri(Address).Port;
        // The frame loop stands still meanwhile, so nothing may wait for it.
        server = Task.Run(() => PracticeServer.StartAsync(port, folder, clock)).GetAwaiter().GetResult();
        Address = server.Address;
    }

    public void Stop()
    {
        var running = server;
        server = null;
        if (running != null) Task.Run(() => running.DisposeAsync().AsTask()).GetAwaiter().GetResult();
    }

    /// <summary>Turns the tester's switches.</summary>
    public void Switch(object switches) => Send(HttpMethod.Patch, switches);

    /// <summary>Lets something happen now.</summary>
    public void Do(object happening) => Send(HttpMethod.Post, happening);

    /// <summary>Every switch to its default, every fault gone.</summary>
    public void Reset() => Send(HttpMethod.Delete, null);

    /// <summary>A call as the app would make it.</summary>
    public JsonElement Ask(string method, string path, object body, string device, string? accessToken = null)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), Address + path) { Content = JsonContent.Create(body) };
        request.Headers.Add("X-Practice-Device", device);
        if (accessToken != null) request.Headers.Authorization = new("Bearer", accessToken);
        using var response = http.Send(request).EnsureSuccessStatusCode();
        return JsonSerializer.Deserialize<JsonElement>(response.Content.ReadAsStream());
    }

    public void Dispose()
    {
        Stop();
        http.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Send(HttpMethod method, object? body)
    {
        using var request = new HttpRequestMessage(method, $"{Address}/practice/control") { Content = body == null ? null : JsonContent.Create(body) };
        http.Send(request).EnsureSuccessStatusCode();
    }
}
