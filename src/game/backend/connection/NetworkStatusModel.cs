/*
 * Compares the device's reachability with the last known state on each call of Frame and raises
 * the event only when it has changed.
 */
namespace Game.Backend;

/// <summary>Whether the device has any network, and word of every change.</summary>
public interface INetworkStatusModel
{
    event Action<bool>? NetworkStatusChanged;

    bool IsNetworkReachable { get; }
}

public sealed class NetworkStatusModel : INetworkStatusModel, IOnFrame
{
    readonly Func<Reachability> reachability;

    public NetworkStatusModel()
        : this(() => Application.Reachability)
    {
    }

    internal NetworkStatusModel(Func<Reachability> reachability)
    {
        this.reachability = reachability;
        // The first state is set without an event, so listeners have to read the property for it.
        IsNetworkReachable = reachability() != Reachability.NotReachable;
    }

    public event Action<bool>? NetworkStatusChanged;

    public bool IsNetworkReachable { get; private set; }

    public void Frame()
    {
        var isReachable = reachability() != Reachability.NotReachable;
        if (isReachable == IsNetworkReachable)
            return;
        // Set before the event, so that a listener who reads the property finds the new state.
        IsNetworkReachable = isReachable;
        NetworkStatusChanged?.Invoke(isReachable);
    }
}
