using System.Diagnostics.CodeAnalysis;

namespace Game.Video;

/// <summary>What came of an offer: the answer's description, or what went wrong.</summary>
public readonly record struct WhepAnswer
{
    public string? Sdp { get; private init; }
    public string? Error { get; private init; }

    [MemberNotNullWhen(true, nameof(Sdp))]
    public bool Success => Error is null;

    public static WhepAnswer Succeeded(string sdp) => new() { Sdp = sdp };

    public static WhepAnswer Failed(string error) => new() { Error = error };
}
