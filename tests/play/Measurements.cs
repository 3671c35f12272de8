using System.Diagnostics;
using Xunit;

namespace Play.Tests;

/// <summary>What takes too long for every day; the README names the command.</summary>
public sealed class Measurements : IDisposable
{
    readonly BackEnd backEnd;
    readonly ITestOutputHelper output;
    readonly AutomaticPlayer player;

    public Measurements(BackEnd backEnd, ITestOutputHelper output)
    {
        (this.backEnd, this.output) = (backEnd, output);
        player = new AutomaticPlayer(backEnd);
        player.HasPlayedBefore();
        player.StartApp();
        player.GoToArena();
    }

    public void Dispose()
    {
        player.Dispose();
        backEnd.Reset();
    }

    [Fact(Explicit = true)]
    public void Ten_matches_leave_nothing_behind()
    {
        // One before the count: it still loads and compiles what the others use.
        PlayMatch();
        var usage = Enumerable.Range(1, 10).Select(match =>
        {
            PlayMatch();
            var (megabytes, threads) = Usage();
            output.WriteLine($"After match {match}: {megabytes:0} MB, {threads} threads");
            return (megabytes, threads);
        }).ToArray();
        Assert.InRange(usage[^1].megabytes, 0, usage[0].megabytes * 1.1);
        Assert.InRange(usage[^1].threads, 0, usage[0].threads * 1.1);
    }

    void PlayMatch()
    {
        player.EnterMatch();
        player.PlayToTheEnd();
        player.GoToArena();
        player.Pass(10);
    }

    /// <summary>Of the game and its back end together.</summary>
    static (double Megabytes, int Threads) Usage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        using var process = Process.GetCurrentProcess();
        return (process.WorkingSet64 / 1e6, process.Threads.Count);
    }
}
