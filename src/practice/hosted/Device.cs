using System.Reflection;
using Practice.Rules;

namespace Practice.Hosted;

/// <summary>The app instance that calls. It names itself in a header.</summary>
public sealed record Device(string Id)
{
    public static ValueTask<Device?> BindAsync(HttpContext context, ParameterInfo parameter) =>
        Guid.TryParse(context.Request.Headers["X-Practice-Device"], out var id)
            ? ValueTask.FromResult<Device?>(new Device(id.ToString()))
            : throw Refusal.BadInput("The header X-Practice-Device must hold a GUID.");
}
