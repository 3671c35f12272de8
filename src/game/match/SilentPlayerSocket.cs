namespace Game.Match;

/// <summary>Never connects and hears nothing, as long as there is no real one.</summary>
public sealed class SilentPlayerSocket : IPlayerSocketService
{
    public event Action Connected
    {
        add { }
        remove { }
    }

    public void On(string eventName, Action<string?> handler)
    {
    }

    public void Off(string eventName, Action<string?> handler)
    {
    }
}
