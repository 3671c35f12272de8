/*
 * Holds the maintenance state, read either from a status answer or from the details of a refused
 * call. Both constructors end in the same three read-only values, so a reader need not know which
 * way the news came.
 */
using Game.Backend;
using Newtonsoft.Json;

namespace Game.Session;

public sealed class MaintenanceStatusDto
{
    [JsonProperty("enabled")]
    public bool Enabled { get; init; }

    [JsonProperty("message")]
    public string? Message { get; init; }

    [JsonProperty("expectedEndAt")]
    public DateTimeOffset? ExpectedEndAt { get; init; }
}

/// <summary>Whether the back end is closed for maintenance, and until when.</summary>
public sealed class MaintenanceModel
{
    public MaintenanceModel(MaintenanceStatusDto? dto)
    {
        if (dto is null)
        {
            Debug.LogError("MaintenanceStatusDto is null");
            // Without a status Enabled stays false: an unreadable answer counts as open, not as
            // closed.
            return;
        }

        Enabled = dto.Enabled;
        Message = dto.Message;
        ExpectedEndAt = dto.ExpectedEndAt;
    }

    /// <summary>From the refusal with which a closed back end answers every call.</summary>
    public MaintenanceModel(ErrorsDetails details)
    {
        const int code = (int)ApplicationErrorType.Maintenance;
        // The refusal itself proves the closure, so this holds even when neither detail can be
        // read; Message and ExpectedEndAt then stay null.
        Enabled = true;
        if (details.TryGetDetailForCode<string>(code, "message", out var message))
            Message = message;
        if (details.TryGetDetailForCode<DateTimeOffset?>(code, "expectedEndAt", out var end))
            ExpectedEndAt = end;
    }

    public bool Enabled { get; }
    public string? Message { get; }
    public DateTimeOffset? ExpectedEndAt { get; }
}
