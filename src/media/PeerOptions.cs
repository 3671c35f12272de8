namespace Media;

public sealed record PeerOptions
{
    /// <summary>A server that tells a peer its public address, as "stun:host:port".</summary>
    public string? StunServer { get; init; }

    /// <summary>Both ends are on this machine: connects over 127.0.0.1, with or without a network.</summary>
    public bool OnThisMachine { get; init; }
}
