using System.Diagnostics;
using System.Net.Sockets;
using System.Text.Json;

namespace Desktop;

/// <summary>The practice back end next to this program: joined when it runs, started when it does not, and again when it dies. It ends by itself after the last app.</summary>
static class PracticeBackEnd
{
    const string Host = "127.0.0.1";
    const int Port = 5480;

    /// <summary>Seconds without anybody at its door, after which it is started again. One that ends in order still puts away its files behind a closed door.</summary>
    const int GoneAfter = 4;

    static readonly TimeSpan LongestStart = TimeSpan.FromSeconds(20);

    static bool isFound;
    static string lastReason = "";

    /// <summary>What the running back end says about itself.</summary>
    public sealed record Hello(string Name, string Address, string VideoToken);

    /// <summary>Null where it is not there yet. The game uses it as soon as it is.</summary>
    public static async Task<Hello?> FindOrStartAsync()
    {
        var found = await AskAsync() ?? await StartAsync();
        KeepRunningAsync().Forget();
        return found;
    }

    static async Task KeepRunningAsync()
    {
        for (var gone = 0; ;)
        {
            await Task.Delay(TimeSpan.FromSeconds(1), Application.Exit);
            gone = await IsThereAsync() ? 0 : gone + 1;
            if (gone == 0 && !isFound)
                await AskAsync();
            if (gone < GoneAfter)
                continue;
            if (isFound)
                Console.WriteLine("The practice back end has died and is started again.");
            isFound = false;
            await StartAsync();
            gone = 0;
        }
    }

    /// <summary>Somebody listens, even one who is too busy to answer.</summary>
    static async Task<bool> IsThereAsync()
    {
        using var client = new TcpClient();
        try
        {
            await client.ConnectAsync(Host, Port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    static async Task<Hello?> StartAsync()
    {
        // Both lie in build/: this program in bin/Jentri/CONFIGURATION or publish/Jentri/CONFIGURATION.
        var program = Path.Combine(AppContext.BaseDirectory, "../../../bin/Practice", new DirectoryInfo(AppContext.BaseDirectory).Name, "Practice");
        if (OperatingSystem.IsWindows())
            program += ".exe";
        if (!File.Exists(program))
        {
            Say("it has not been built; ./play does that");
            return null;
        }

        for (var waited = Stopwatch.StartNew(); ;)
        {
            var words = "it ended at once";
            // Its own output must not keep the caller's terminal open after the game has ended.
            var process = new Process { StartInfo = new(program, ["--ends-with-apps", "true"]) { RedirectStandardOutput = true, RedirectStandardError = true, RedirectStandardInput = true } };
            process.ErrorDataReceived += (_, line) => words = string.IsNullOrWhiteSpace(line.Data) ? words : line.Data;
            process.Start();
            // Unread, its log would fill the pipe and hold it up.
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
            while (!process.HasExited)
            {
                if (await AskAsync() is { } started)
                    return started;
                if (waited.Elapsed > LongestStart)
                {
                    Say("it does not answer");
                    return null;
                }

                await Task.Delay(50);
            }

            // A former one that is just ending lets no other at the players' data.
            if (waited.Elapsed.TotalSeconds < GoneAfter)
                continue;
            await process.WaitForExitAsync();
            Say(words);
            return null;
        }
    }

    static async Task<Hello?> AskAsync()
    {
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(2) };
        try
        {
            var hello = JsonSerializer.Deserialize<Hello>(await client.GetStringAsync($"http://{Host}:{Port}/practice/hello"), JsonSerializerOptions.Web);
            if (hello?.Name != "practice")
                return null;
            if (!isFound)
                AppDeclinationManager.UseBackEnd(hello.Address, hello.VideoToken);
            isFound = true;
            return hello;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or JsonException)
        {
            return null;
        }
    }

    // It is tried again and again: the same reason is told once.
    static void Say(string reason)
    {
        if (reason != lastReason)
            Console.WriteLine($"The practice back end does not start: {reason}");
        lastReason = reason;
    }
}
