using FenloLib.Modules.AppDeclination;
using Utilities;

namespace Game.Analytics;

/// <summary>Knows the app and the kind of device, but no id that tells this one from others.</summary>
public sealed class NamelessDeviceAttribution : IDeviceAttributionProvider
{
    public Task<DeviceAttributionModel> GetAsync(CancellationToken token) => Task.FromResult(new DeviceAttributionModel(
        null, null, null, null, null, Native.DeviceModel, AppDeclinationManager.AppDeclination.BundleId, null, null));
}
