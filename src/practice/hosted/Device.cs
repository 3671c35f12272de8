/*
 * Binds the calling device to an endpoint parameter: ASP.NET Core calls BindAsync for each handler
 * that takes a Device. The first call with a new id stores it.
 */
using System.Reflection;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Hosted;

/// <summary>The app instance that calls. It names itself in a header, and is remembered for good.</summary>
public sealed record Device
{
    public string Id { get; init; } = "";
    public string InstallId { get; init; } = "";
    public string PushToken { get; init; } = "";

    public static ValueTask<Device?> BindAsync(HttpContext context, ParameterInfo parameter)
    {
        if (!Guid.TryParse(context.Request.Headers["X-Practice-Device"], out var guid))
        {
            throw Refusal.BadInput("The header X-Practice-Device must hold a GUID.");
        }

        // Gives one spelling, lower case with hyphens, so a GUID sent in capitals finds the same
        // row.
        var id = guid.ToString();
        var database = context.RequestServices.GetRequiredService<Database>();
        // The new ids count only for an unknown device; on conflict the stored ones stay, and the
        // query below reads whichever row holds.
        database.Execute("insert into device (id, install_id, push_token) values (@id, @install, @push) on conflict do nothing",
            new { id, install = Guid.NewGuid().ToString(), push = Guid.NewGuid().ToString("N") });
        return ValueTask.FromResult(database.First<Device>("select * from device where id = @id", new { id }));
    }
}
