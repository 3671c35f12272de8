using Practice.Tests;
using Xunit;

[assembly: AssemblyFixture(typeof(Play.Tests.BackEnd))]

namespace Play.Tests;

/// <summary>A practice back end of the tests' own, on one address for as long as it lives. Its time passes as fast as the player's.</summary>
public sealed class BackEnd : IDisposable
{
    public BackEnd() => Server.Clock.StartAtNoon();

    public TestServer Server { get; } = Wait(() => TestServer.StartAsync(AutomaticPlayer.Speed));

    public string Address => Server.Address;

    public void Start() => Wait(Server.StartAgainAsync);

    public void Stop() => Wait(Server.StopAsync);

    public void Switch(object switches) => Wait(() => Server.SwitchAsync(switches));

    public void Do(object happening) => Wait(() => Server.DoAsync(happening));

    public void Reset() => Wait(Server.ResetAsync);

    public void Dispose() => Wait(async () => await Server.DisposeAsync());

    /// <summary>The frame loop stands still meanwhile, so nothing may wait for it.</summary>
    public static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    public static void Wait(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();
}
