using Practice.Control;

namespace Practice.Hosted;

/// <summary>What a phone and its services would provide.</summary>
public static class HostedEndpoints
{
    public static void MapHosted(this IEndpointRouteBuilder app)
    {
        var hosted = app.MapGroup("/hosted");
        hosted.MapGet("/available", () => new { Status = "available" });
        hosted.MapGet("/events", TellAsync);
        app.MapGet("/time/one", TellTime);
        app.MapGet("/time/two", TellTime);
    }

    static async Task TellAsync(HttpContext context, Device device, Apps apps, IHostApplicationLifetime server)
    {
        context.Response.ContentType = "text/event-stream";
        await context.Response.Body.FlushAsync();
        using var gone = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, server.ApplicationStopping);
        try
        {
            await apps.ListenAsync(device.Id, async happening =>
            {
                await context.Response.WriteAsync($"event: {happening.Name}\ndata: {Json.Write(happening.Data)}\n\n", gone.Token);
                await context.Response.Body.FlushAsync(gone.Token);
            }, gone.Token);
        }
        catch (OperationCanceledException)
        {
        }
    }

    static IResult TellTime(HttpContext context, SwitchBoard switches, TimeProvider clock)
    {
        context.Response.Headers.Date = clock.GetUtcNow().AddSeconds(switches.Current.ClockOffsetSeconds).ToString("R");
        context.Response.Headers.Age = switches.Current.ClockAgeSeconds?.ToString();
        return Results.Text("The time is in the header.");
    }
}
