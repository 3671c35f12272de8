using System.Globalization;
using Newtonsoft.Json;

namespace Game.Session;

public sealed class MaintenanceStatusDto
{
    public bool Enabled { get; init; }

    public string? Message { get; init; }

    public DateTimeOffset? ExpectedEndAt { get; init; }
}

/// <summary>Whether the back end is closed for maintenance, and until when.</summary>
public sealed class MaintenanceModel
{
    const int Code = (int)ApplicationErrorType.Maintenance;

    public MaintenanceModel(bool enabled, string? message, DateTimeOffset? expectedEndAt) =>
        (Enabled, Message, ExpectedEndAt) = (enabled, message, expectedEndAt);

    public MaintenanceModel(MaintenanceStatusDto? dto)
        : this(dto?.Enabled ?? false, dto?.Message, dto?.ExpectedEndAt)
    {
        if (dto is null)
            Debug.LogError("MaintenanceStatusDto is null");
    }

    /// <summary>From the refusal with which a closed back end answers every call.</summary>
    public MaintenanceModel(ErrorsDetails details)
    {
        Enabled = true;
        if (details.TryGetDetailForCode<string>(Code, "message", out var message))
            Message = message;
        if (details.TryGetDetailForCode<object>(Code, "expectedEndAt", out var end))
            ExpectedEndAt = ParseDate(end);
    }

    public bool Enabled { get; }
    public string? Message { get; }
    public DateTimeOffset? ExpectedEndAt { get; }

    /// <summary>The news itself says that the back end has closed, whatever can be read of the rest.</summary>
    public static MaintenanceModel FromEnabledPayload(string? json)
    {
        try
        {
            var dto = Json.Read<MaintenanceStatusDto>(json);
            return new(true, dto?.Message, dto?.ExpectedEndAt);
        }
        catch (JsonException failure)
        {
            Debug.LogError("[Maintenance] failed to parse maintenance:enabled payload: " + failure.Message);
            return new(true, null, null);
        }
    }

    /// <summary>Null when the refusal is about something else.</summary>
    public static MaintenanceModel? FromBusinessException(string? json)
    {
        try
        {
            var errors = Json.Read<ResponseDto>(json)?.Errors;
            return errors?.Exists(error => error.BusinessCode == Code) == true ? new(new ErrorsDetails(errors)) : null;
        }
        catch (JsonException failure)
        {
            Debug.LogError("[Maintenance] failed to parse business:exception payload: " + failure.Message);
            return null;
        }
    }

    // A time without an offset is the back end's, which is UTC.
    static DateTimeOffset? ParseDate(object? value) => value switch
    {
        DateTime { Kind: DateTimeKind.Unspecified } moment => new DateTimeOffset(moment, TimeSpan.Zero),
        DateTime moment => new DateTimeOffset(moment),
        string text when DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var moment) => moment,
        _ => null,
    };
}
