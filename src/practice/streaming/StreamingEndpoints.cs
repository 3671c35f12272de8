/*
 * Maps the routes to the live pictures and leaves the sessions themselves to MediaServer. On the
 * websocket, a SignallingSocket holds the conversation for as long as the request lasts. Over
 * HTTP, WatchAsync opens a viewer with the posted offer and returns the answer in the same call,
 * and StopWatching ends that session by the id from the Location header. Both HTTP calls check the
 * video key through MayWatch before anything else.
 */
using System.Security.Cryptography;
using System.Text;
using Practice.Machines;
using Practice.Storage;

namespace Practice.Streaming;

/// <summary>The two ways to a machine's live picture: a websocket on which the server makes the offer, and one HTTP call on which the viewer does.</summary>
public static class StreamingEndpoints
{
    public static void MapStreaming(this IEndpointRouteBuilder app)
    {
        app.MapGet("/webrtc-session.json", SignalAsync);
        app.MapPost("/live/{machine}/whep", WatchAsync);
        app.MapDelete("/live/{machine}/whep/{session}", StopWatching);
        app.MapGet("/practice/clock", () => new { tenthsOfMs = Timecode.Now });
    }

    static async Task SignalAsync(HttpContext context, MediaServer server, IHostApplicationLifetime life)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        // The request has to wait here, because the socket is disposed on return. The stopping
        // token ends the conversation when the server shuts down.
        await new SignallingSocket(socket, server).RunAsync(life.ApplicationStopping);
    }

    static async Task<IResult> WatchAsync(string machine, HttpContext context, MediaServer server, Keys keys)
    {
        if (!MayWatch(context, keys))
            return Results.Unauthorized();
        var offer = await new StreamReader(context.Request.Body, Encoding.UTF8).ReadToEndAsync(context.RequestAborted);
        // Checked before Open, so that an offer without video, or an empty body, never creates a
        // viewer.
        if (!offer.Contains("m=video"))
            return Results.BadRequest();
        (var viewer, var status) = server.Open(machine, offer);
        if (viewer is null)
            return Results.StatusCode(status);
        try
        {
            var answer = await viewer.AnswerAsync(offer);
            // The address to which the viewer sends his DELETE.
            context.Response.Headers.Location = $"/live/{machine}/whep/{viewer.Id}";
            context.Response.Headers.Link = $"<stun:127.0.0.1:{StunServer.Port}>; rel=\"ice-server\"";
            return Results.Text(answer, "application/sdp", Encoding.UTF8, StatusCodes.Status201Created);
        }
        catch (Exception exception) when (exception is FormatException or InvalidOperationException)
        {
            // Open has already entered him in the table; without this he would stay there until
            // his patience runs out.
            server.End(viewer);
            return Results.BadRequest();
        }
    }

    static IResult StopWatching(string machine, string session, HttpContext context, MediaServer server, Keys keys)
    {
        if (!MayWatch(context, keys))
            return Results.Unauthorized();
        // A second DELETE for the same session ends here, as the first removed it.
        if (server.Find(machine, session) is not { } viewer)
            return Results.NotFound();
        server.End(viewer);
        return Results.Ok();
    }

    /// <summary>
    /// A missing header reads as an empty string and so never matches. For values of equal length
    /// the comparison takes the same time wherever they differ, so timing does not tell how much of
    /// a key was right.
    /// </summary>
    static bool MayWatch(HttpContext context, Keys keys) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(context.Request.Headers.Authorization.ToString()), Encoding.UTF8.GetBytes("Bearer " + keys.Video));
}
