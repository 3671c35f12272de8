using System.Text.Json;
using Practice.Control;
using Practice.Location;
using Practice.Shop;

namespace Practice.Hosted;

/// <summary>What a phone and its services would provide.</summary>
public static class HostedEndpoints
{
    public static void MapHosted(this IEndpointRouteBuilder app)
    {
        var hosted = app.MapGroup("/hosted");
        hosted.MapIdentity();
        hosted.MapPhoneLocation();
        hosted.MapPhoneStore();
        hosted.MapGet("/available", () => new { Status = "available" });
        hosted.MapGet("/config", (Config config) => new { Values = config.Values() });

        hosted.MapPost("/analytics", (Reports.Batch batch, Reports reports) =>
        {
            reports.Add(batch);
            return new { };
        });
        hosted.MapGet("/analytics", (Reports reports, long since = 0) => reports.EventsSince(since));
        hosted.MapPost("/crash", (JsonElement report, Device device, Reports reports) =>
        {
            reports.AddCrash(new Reports.Crash(device.Id, report));
            return new { };
        });
        hosted.MapGet("/crash", (Reports reports) => reports.Crashes());

        hosted.MapGet("/push/token", (Device device) => new { Token = device.PushToken });
        hosted.MapDelete("/push/token", (Device device, PushTokens tokens) =>
        {
            // The new token is not in this answer; the app gets it by asking for the token again.
            tokens.Renew(device.Id);
            return new { };
        });
        hosted.MapPost("/attribution", (AttributionRequest request, Device device, Reports reports) =>
        {
            // The customer is optional; a request without one still gets its install id and leaves
            // the stored customer alone.
            if (request.CustomerId is { } customer)
            {
                reports.SetCustomer(device.Id, customer);
            }

            return new { device.InstallId };
        });

        hosted.MapGet("/events", TellAsync);
        app.MapGet("/time/one", TellTime);
        app.MapGet("/time/two", TellTime);
    }

    sealed record AttributionRequest(string? AppId, string? CustomerId);

    /// <summary>
    /// Keeps one response open and writes each happening to it as a server-sent event.
    /// </summary>
    static async Task TellAsync(HttpContext context, Device device, Apps apps, IHostApplicationLifetime server)
    {
        context.Response.ContentType = "text/event-stream";
        // Ends the stream when the app hangs up or the server stops; without the second, an open
        // stream would hold up the shutdown.
        using var gone = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, server.ApplicationStopping);
        try
        {
            // The first flush sends the headers once the listener is registered, so an app that
            // sees them misses no later happening.
            await apps.ListenAsync(device.Id, () => context.Response.Body.FlushAsync(gone.Token), async happening =>
            {
                // The empty line ends the event; without it the client would go on waiting for
                // more fields.
                await context.Response.WriteAsync($"event: {happening.Name}\ndata: {Json.Write(happening.Data)}\n\n", gone.Token);
                // Flushed each time, so that an event does not wait in a buffer for the next one.
                await context.Response.Body.FlushAsync(gone.Token);
            }, gone.Token);
        }
        catch (OperationCanceledException)
        {
        }
    }

    /// <summary>
    /// The body is only a note; the time travels in the Date header. With an offset of 90 the
    /// header runs 90 seconds ahead of the clock, and with -90 behind it.
    /// </summary>
    static IResult TellTime(HttpContext context, SwitchBoard switches, TimeProvider clock)
    {
        context.Response.Headers.Date = clock.GetUtcNow().AddSeconds(switches.Current.ClockOffsetSeconds).ToString("R");
        // A null age sets no header at all, which differs from an age of 0.
        context.Response.Headers.Age = switches.Current.ClockAgeSeconds?.ToString();
        return Results.Text("The time is in the header.");
    }
}
