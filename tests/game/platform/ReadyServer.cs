using Practice.Tests;
using Xunit;

[assembly: AssemblyFixture(typeof(Game.Tests.Platform.ReadyServer))]

namespace Game.Tests.Platform;

/// <summary>
/// The practice back end for the next test, made ready while this one runs: its first answer takes longer than many a test.
/// </summary>
public sealed class ReadyServer : IAsyncDisposable
{
    static Task<TestServer>? next;

    /// <param name="speed">How much faster than real time it runs from now on.</param>
    public static async Task<TestServer> TakeAsync(double speed)
    {
        var server = await (next ?? StartAsync());
        next = Task.Run(StartAsync);
        server.Clock.Speed = speed;
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        if (next is not null)
            await (await next).DisposeAsync();
    }

    static async Task<TestServer> StartAsync()
    {
        var server = await TestServer.StartAsync();
        (await server.Http.GetAsync("/hosted/available")).EnsureSuccessStatusCode();
        return server;
    }
}
