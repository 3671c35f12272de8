namespace Game.Backend;

/// <summary>What the back end is told about this installation, and where the back end is.</summary>
/// <param name="BackEndUrl">Read whenever a service is made, which then keeps it.</param>
public sealed record ClientInfo(Func<string> BackEndUrl, string Platform, string AppVersion, string Device, string DeviceOs);
