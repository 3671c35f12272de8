using System.Diagnostics;
using System.Text.Json;

namespace Desktop;

/// <summary>The practice back end next to this program: joined when it runs, started when it does not. It ends by itself after the last app.</summary>
static class PracticeBackEnd
{
    const string Address = "http://127.0.0.1:5480";

    /// <summary>What the running back end says about itself.</summary>
    public sealed record Hello(string Name, string Address, string VideoToken);

    public static async Task<Hello?> FindOrStartAsync()
    {
        if (await AskAsync() is { } running)
            return running;
        // Both lie in build/: this program in bin/Jentri/CONFIGURATION or publish/Jentri/CONFIGURATION.
        var program = Path.Combine(AppContext.BaseDirectory, "../../../bin/Practice", new DirectoryInfo(AppContext.BaseDirectory).Name, "Practice");
        if (OperatingSystem.IsWindows())
            program += ".exe";
        if (!File.Exists(program))
        {
            Console.WriteLine("The practice back end has not been built: ./play builds it.");
            return null;
        }

        // Its own output must not keep the caller's terminal open after the game has ended.
        var process = Process.Start(new ProcessStartInfo(program, ["--ends-with-apps", "true"]) { RedirectStandardOutput = true, RedirectStandardError = true, RedirectStandardInput = true });
        // Unread, its log would fill the pipe and hold it up.
        process?.BeginOutputReadLine();
        process?.BeginErrorReadLine();
        for (var i = 0; i < 100 && process is { HasExited: false }; i++)
        {
            if (await AskAsync() is { } started)
                return started;
            await Task.Delay(50);
        }

        Console.WriteLine("The practice back end does not answer.");
        return null;
    }

    static async Task<Hello?> AskAsync()
    {
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(2) };
        try
        {
            var hello = JsonSerializer.Deserialize<Hello>(await client.GetStringAsync($"{Address}/practice/hello"), JsonSerializerOptions.Web);
            return hello?.Name == "practice" ? hello : null;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or JsonException)
        {
            return null;
        }
    }
}
