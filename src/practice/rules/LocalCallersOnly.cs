using System.Net;

namespace Practice.Rules;

/// <summary>Keeps out other machines, and web pages that would drive this server through the tester's browser.</summary>
public sealed class LocalCallersOnly(RequestDelegate next)
{
    public Task InvokeAsync(HttpContext context)
    {
        var port = context.Connection.LocalPort;
        var own = new[] { $"127.0.0.1:{port}", $"localhost:{port}" };
        var origin = context.Request.Headers.Origin.ToString();
        if (context.Connection.RemoteIpAddress is { } caller && IPAddress.IsLoopback(caller)
            && own.Contains(context.Request.Host.Value)
            && (origin == "" || own.Any(host => origin == "http://" + host)))
        {
            return next(context);
        }

        context.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }
}
