namespace Game.Session;

/// <summary>One way to sign in: something to press until it is linked, then a line that says so.</summary>
public sealed class ConnectProviderView : Component
{
    public LogInType Provider { get; set; }

    public Button Connect { get; set; } = null!;

    public SceneObject Connected { get; set; } = null!;

    public bool IsConnected
    {
        set
        {
            Connect.Object.IsActive = !value;
            Connected.IsActive = value;
        }
    }
}
