/*
 * Accepts WebSocket requests and ties each connection to a player, to Lines and to Arcade.
 * ConnectAsync finds the player by token and then hands PlayerSocket.RunAsync three local
 * functions: Enter admits the app, AnswerAsync handles its events and Leave undoes the entry.
 * Faults and latency set on the SwitchBoard are applied around each answer.
 */
using System.Text.Json;
using Practice.Control;
using Practice.Matches;
using Practice.SignIn;

namespace Practice.Sockets;

/// <summary>The line on which everything about matches is said.</summary>
public static class SocketEndpoints
{
    public static void MapSockets(this IEndpointRouteBuilder app) => app.MapGet("/socket.io/", ConnectAsync);

    static async Task ConnectAsync(
        HttpContext context, Sessions sessions, Lines lines, Arcade arcade, SwitchBoard switches, TimeProvider clock,
        IHostApplicationLifetime server, ILogger<PlayerSocket> log, string? token = null)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        using var webSocket = await context.WebSockets.AcceptWebSocketAsync();
        var socket = new PlayerSocket(webSocket, clock);
        // An unknown token does not end the request here: the socket still runs, so that Enter can
        // tell the app why it is refused.
        var player = sessions.FindPlayer(token);
        if (player is not null && lines.IsClosed(player.Id))
            return;

        await socket.RunAsync(Enter, Leave, AnswerAsync, server.ApplicationStopping);

        bool Enter()
        {
            if (player is null)
            {
                // Only this word makes the app renew its token.
                socket.Write("""44{"message":"unauthorized"}""");
                return false;
            }

            // Queued before Lines knows the socket, because from then on others may send to it and
            // frames go out in the order they were queued.
            socket.Write($$"""40{"sid":"{{socket.Id}}"}""");
            lines.Add(socket, player.Id);
            arcade.Welcome(player, socket);
            return true;
        }

        // RunAsync calls this only if Enter returned true, so player is not null here.
        void Leave()
        {
            lines.Remove(socket);
            arcade.LoseSight(player!.Id);
        }

        async Task<object> TryAsync(string name, JsonElement argument)
        {
            try
            {
                return await arcade.AnswerAsync(player!, socket, name, argument);
            }
            catch (Exception exception)
            {
                log.LogError(exception, "{Event} failed", name);
                return MachineAnswer.Refused("Something went wrong");
            }
        }

        async Task<object?> AnswerAsync(string name, JsonElement argument)
        {
            var fault = switches.FaultOn(name, () => player!.Id);
            // General latency and the fault's own delay add up: 100 and 250 make 350 ms, and
            // without a fault it stays at 100.
            var delay = switches.Current.LatencyMs + (fault?.DelayMs ?? 0);
            object answer;
            // A fault's body wins over its code, and with either one the arcade never hears of the
            // event.
            if (fault?.Body is { } body)
            {
                answer = JsonDocument.Parse(body).RootElement;
            }
            else if (fault?.Code is { } code)
            {
                lines.SendException(player!.Id, "business:exception", code, "A fault set by the tester");
                answer = MachineAnswer.Refused("A fault set by the tester");
            }
            else
            {
                answer = await TryAsync(name, argument);
            }

            // The arcade has already acted by now, so only the answer is late. RunAsync awaits it
            // before reading on, so later frames from this app wait too.
            if (delay > 0)
                await Task.Delay(TimeSpan.FromMilliseconds(delay), clock);
            if (fault is { Drop: true })
                socket.Cut();
            // Null makes PlayerSocket write no acknowledgement, so the app is left waiting
            // although the event was handled.
            return fault is { Hang: true } ? null : answer;
        }
    }
}
