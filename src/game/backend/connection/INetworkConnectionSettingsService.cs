/*
 * Gives its readers the network connection settings that hold now.
 */
namespace Game.Backend;

public interface INetworkConnectionSettingsService
{
    NetworkConnectionSettings Current { get; }
}
