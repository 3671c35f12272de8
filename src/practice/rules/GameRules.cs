/*
 * Wraps the rest of the pipeline, checks game calls before they reach their endpoint, and turns
 * what is thrown further in into an answer. InvokeAsync looks at maintenance first, then at the
 * token, then notes the player's language. A call that the caller has broken off ends quietly. An
 * exception after the response has started is not caught here, and such a call skips the log line
 * at the end.
 */
using System.Diagnostics;
using Microsoft.AspNetCore.Authorization;
using Practice.Control;
using Practice.SignIn;
using Practice.Sockets;

namespace Practice.Rules;

/// <summary>What holds for every game call: maintenance, the token, and refusals in the envelope.</summary>
public sealed class GameRules(RequestDelegate next, SwitchBoard switches, Lines lines, ILogger<GameRules> log)
{
    public async Task InvokeAsync(HttpContext context)
    {
        var started = Stopwatch.GetTimestamp();
        try
        {
            var endpoint = context.GetEndpoint() ?? throw new Refusal(404, "There is nothing here", status: StatusCodes.Status404NotFound);
            if (IsGameCall(context.Request.Path) && endpoint.Metadata.GetMetadata<IAllowAnonymous>() is null)
            {
                // Comes before the token, so during maintenance the player is not looked up at
                // all.
                switches.Current.Maintenance?.Refuse();
                var player = context.FindPlayer() ?? throw Refusal.SignInNeeded();
                lines.SetLanguage(player.Id, context.Request.Headers.AcceptLanguage.ToString());
            }

            await next(context);
        }
        catch (OperationCanceledException) when (context.RequestAborted.IsCancellationRequested)
        {
        }
        catch (Exception exception) when (!context.Response.HasStarted)
        {
            await new Answer(null, AsRefusal(exception)).ExecuteAsync(context);
        }

        log.LogInformation("{Method} {Path} {Status} {Milliseconds:0} ms", context.Request.Method, context.Request.Path,
            context.Response.StatusCode, Stopwatch.GetElapsedTime(started).TotalMilliseconds);
    }

    /// <summary>
    /// Compares whole segments: "/api/shop" is a game call, "/apis" is not.
    /// </summary>
    static bool IsGameCall(PathString path) => path.StartsWithSegments("/api") || path.StartsWithSegments("/journeys");

    /// <summary>
    /// Unreadable input gets code 400 but HTTP status 422, the default of Refusal. Unexpected
    /// exceptions go to the log in full, while the app sees only a general sentence.
    /// </summary>
    Refusal AsRefusal(Exception exception)
    {
        switch (exception)
        {
            case Refusal refusal:
                return refusal;
            case BadHttpRequestException:
                return Refusal.BadInput();
            default:
                log.LogError(exception, "A call failed");
                return new Refusal(500, "Something went wrong", status: StatusCodes.Status500InternalServerError);
        }
    }
}
