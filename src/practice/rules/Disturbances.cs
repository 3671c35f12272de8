/*
 * Delays a request, spoils its answer or passes it on, as the switches say at that moment. Paths
 * under /practice go straight through; for the rest InvokeAsync looks up a fault by method and
 * path, waits, and lets the first matching case decide.
 */
using Practice.Control;
using Practice.SignIn;

namespace Practice.Rules;

/// <summary>The slow and broken network that a tester asked for.</summary>
public sealed class Disturbances(RequestDelegate next, SwitchBoard switches, TimeProvider clock)
{
    public async Task InvokeAsync(HttpContext context)
    {
        var request = context.Request;
        if (request.Path.StartsWithSegments("/practice"))
        {
            await next(context);
            return;
        }

        var fault = switches.FaultOn($"{request.Method} {request.Path}", () => context.FindPlayer()?.Id);
        // The two delays add up: 200 ms for all calls and 300 ms for this fault make 500 ms.
        var delay = switches.Current.LatencyMs + (fault?.DelayMs ?? 0);
        if (delay > 0)
        {
            await Task.Delay(TimeSpan.FromMilliseconds(delay), clock, context.RequestAborted);
        }

        switch (fault)
        {
            case null:
                await next(context);
                break;
            case { Hang: true }:
                // Ends when the caller gives up, and then without an exception.
                await Task.Delay(Timeout.Infinite, context.RequestAborted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                break;
            case { Drop: true }:
                // The call runs with all its effects, but its answer is thrown away before the
                // connection is cut.
                context.Response.Body = Stream.Null;
                await next(context);
                context.Abort();
                break;
            case { Body: { } body }:
                context.Response.StatusCode = fault.Status ?? StatusCodes.Status200OK;
                context.Response.ContentType = "application/json; charset=utf-8";
                await context.Response.WriteAsync(body);
                break;
            case { Status: null, Code: null }:
                await next(context);
                break;
            default:
                // Status or Code is set here: status 503 alone gives code 503 too, code 1901 alone
                // goes out with status 422.
                await new Answer(null, new Refusal(
                    fault.Code ?? fault.Status!.Value, "A fault set by the tester", fault.Details, fault.Status ?? 422)).ExecuteAsync(context);
                break;
        }
    }
}
