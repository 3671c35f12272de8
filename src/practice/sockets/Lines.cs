using System.Collections.Concurrent;
using Practice.Control;
using Practice.Rules;

namespace Practice.Sockets;

/// <summary>Who is connected. A player may be there with several apps: each hears everything, the first answer counts.</summary>
public sealed class Lines(SwitchBoard switches, TimeProvider clock)
{
    readonly ConcurrentDictionary<PlayerSocket, string> sockets = [];
    readonly ConcurrentDictionary<string, DateTimeOffset> closedUntil = [];
    readonly ConcurrentDictionary<string, string> languages = [];

    public void Add(PlayerSocket socket, string playerId) => sockets[socket] = playerId;

    public void Remove(PlayerSocket socket) => sockets.Remove(socket, out _);

    public bool IsThere(string playerId) => Of(playerId).Any();

    public IEnumerable<PlayerSocket> Of(string playerId) => sockets.Where(socket => socket.Value == playerId).Select(socket => socket.Key);

    /// <summary>False when it got lost here already.</summary>
    public bool Send(string playerId, string name, object value)
    {
        if (!Survives(playerId, name))
            return false;
        foreach (var socket in Of(playerId))
            socket.Send(name, value);
        return true;
    }

    public void Ask(string playerId, string name, Action answered, object? value = null)
    {
        if (Survives(playerId, name))
        {
            foreach (var socket in Of(playerId))
                socket.Ask(name, value ?? new { }, answered);
        }
    }

    /// <summary>The player's app says so with each of its calls, but not here.</summary>
    public void SetLanguage(string playerId, string language) => languages[playerId] = language;

    /// <summary>After "gateway:exception" the app closes the match, after "business:exception" it only shows the message.</summary>
    public void SendException(string playerId, string name, int code, string message) =>
        Send(playerId, name, new { Errors = new[] { new { code, Message = Words.In(languages.GetValueOrDefault(playerId), message), Details = new { } } } });

    public void SendToAll(string name, object value)
    {
        foreach (var playerId in sockets.Values.Distinct())
            Send(playerId, name, value);
    }

    public void SayGoodbye(string playerId)
    {
        foreach (var socket in Of(playerId))
            socket.SayGoodbye();
    }

    /// <summary>Breaks the player's connections; new ones fail for a while.</summary>
    public void Cut(string playerId, TimeSpan duration)
    {
        closedUntil[playerId] = clock.GetUtcNow() + duration;
        foreach (var socket in Of(playerId))
            socket.Cut();
    }

    public bool IsClosed(string playerId) => closedUntil.TryGetValue(playerId, out var until) && clock.GetUtcNow() < until;

    bool Survives(string playerId, string name)
    {
        var fault = switches.FaultOn(name, () => playerId);
        if (fault is { Drop: true })
            Cut(playerId, TimeSpan.Zero);
        return fault is not ({ Drop: true } or { Hang: true });
    }
}
