using Practice.Storage;

namespace Practice.Hosted;

/// <summary>The address under which a device gets its push messages. It changes from time to time.</summary>
public sealed class PushTokens(Database database)
{
    /// <summary>New ones for one device, or for all.</summary>
    public List<(string Device, string Token)> Renew(string? device)
    {
        database.Execute("update device set push_token = lower(hex(randomblob(16))) where id = coalesce(@device, id)", new { device });
        return database.Query<(string, string)>("select id, push_token from device where id = coalesce(@device, id)", new { device });
    }
}
