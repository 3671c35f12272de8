namespace Game.Web;

/// <summary>What may happen to a transaction whose page the player leaves before it is over.</summary>
public enum UnsettledStatusKind
{
    Cancellable = 0,

    /// <summary>Too late to cancel: it has to be waited for.</summary>
    NotCancellable = 1,

    /// <summary>Nothing has been heard of it yet.</summary>
    Unknown = 2,
}
