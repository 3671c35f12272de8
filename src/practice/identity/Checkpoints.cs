using Practice.Storage;

namespace Practice.Identity;

/// <summary>What has been found out about who players are.</summary>
public sealed class Checkpoints(Database database)
{
    public const string BirthDate = "date_of_birth", Phone = "phone_number", Data = "identity_data", Photo = "identity_photo";

    public sealed record Checkpoint
    {
        public string PlayerId { get; init; } = "";
        public string Name { get; init; } = "";
        public string Status { get; init; } = "";

        /// <summary>The birth date, the hash of the phone number, or how far the photo service is.</summary>
        public string? Value { get; init; }

        public string? Reason { get; init; }
    }

    public Dictionary<string, Checkpoint> Of(string playerId) =>
        database.Query<Checkpoint>("select * from checkpoint where player_id = @playerId", new { playerId }).ToDictionary(one => one.Name);

    public Checkpoint? Find(string playerId, string name) => Of(playerId).GetValueOrDefault(name);

    public void Set(string playerId, string name, string status, string? value = null, string? reason = null) => database.Execute("""
        insert into checkpoint (player_id, name, status, value, reason) values (@playerId, @name, @status, @value, @reason)
        on conflict do update set status = @status, value = @value, reason = @reason
        """, new { playerId, name, status, value, reason });

    public void Forget(string playerId) => database.Execute("delete from checkpoint where player_id = @playerId", new { playerId });

    public bool IsVerified(string playerId)
    {
        var all = Of(playerId);
        return Is(BirthDate) && Is(Phone) && Is(Data) && all.GetValueOrDefault(Photo)?.Status is null or "expired" or "completed";

        bool Is(string name) => all.GetValueOrDefault(name)?.Status == "completed";
    }

    /// <summary>The players whose photos have been taken and not judged yet.</summary>
    public List<string> WaitingForVerdict() =>
        database.Query<string>("select player_id from checkpoint where name = 'identity_photo' and status = 'pending' and value = 'complete'");

    /// <summary>Whose phone number this is, as far as it has been confirmed.</summary>
    public string? OwnerOfPhone(string hash) => database.First<string>(
        "select player_id from checkpoint where name = 'phone_number' and status = 'completed' and value = @hash", new { hash });
}
