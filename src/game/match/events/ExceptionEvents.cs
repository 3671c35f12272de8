/*
 * Wraps the errors that the back end reports, both gateway and business exceptions, in models that
 * can be read without null checks on the list or its entries.
 */
namespace Game.Match;

public sealed record GatewayExceptionDto(List<GatewayErrorDto?>? Errors);

public sealed record GatewayErrorDto(int Code, string? Message, Dictionary<string, object?>? Details);

/// <summary>Something went wrong at the back end.</summary>
public sealed class GatewayExceptionModel
{
    public GatewayExceptionModel(GatewayExceptionDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("GatewayExceptionDto is null");
        // A missing list becomes an empty one. A null entry stays as an error with code 0, so the
        // count matches what was sent.
        Errors = [.. (dto?.Errors ?? []).Select(error => new GatewayErrorModel(error))];
    }

    public IReadOnlyList<GatewayErrorModel> Errors { get; }

    /// <summary>Written for the player.</summary>
    public string FirstMessage => Errors.Count > 0 ? Errors[0].Message ?? "" : LocalizationService.Get(LocKeys.Error.Unexpected);
}

public sealed class GatewayErrorModel
{
    public GatewayErrorModel(GatewayErrorDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("GatewayErrorDro is null");
        (Code, Message, Details) = (dto?.Code ?? 0, dto?.Message, dto?.Details);
    }

    public int Code { get; }
    /// <summary>
    /// When this is null in the first error, FirstMessage is empty; its general text is for an
    /// empty list.
    /// </summary>
    public string? Message { get; }
    public IReadOnlyDictionary<string, object?>? Details { get; }
}
