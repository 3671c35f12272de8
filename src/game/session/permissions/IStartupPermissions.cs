namespace Game.Session;

/// <summary>Asks for the device's permissions while the app starts, once a run.</summary>
public interface IStartupPermissions
{
    /// <param name="waitUntilReadyToAsk">Holds the first question back until the screen is ready for it.</param>
    Task RunAsync(CancellationToken token, Func<CancellationToken, Task>? waitUntilReadyToAsk);
}
