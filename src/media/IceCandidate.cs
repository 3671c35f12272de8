namespace Media;

/// <summary>One way to reach a peer, for the medium with this id and place in the session description.</summary>
public sealed record IceCandidate(string Candidate, string? Mid, int? LineIndex);
