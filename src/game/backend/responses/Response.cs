namespace Game.Backend;

/// <summary>How a call to the back end ended. Calls answer with this and never throw for what goes wrong on the way.</summary>
public class Response
{
    readonly List<int> errorCodes = [];
    readonly List<string> errorMessages = [];

    public Response(IReadOnlyCollection<ErrorDto>? errors) => HandleErrors(errors);

    public Response(ApiException? exception)
    {
        if (exception is null)
        {
            HandleErrors([new ErrorDto { BusinessCode = (int)ApplicationErrorType.Unknown, Message = "Unknown error" }]);
            return;
        }

        Url = exception.Url;
        ExceptionMessage = exception.Message;
        var readable = exception.NetworkErrorType is not (NetworkErrorType.EmptyResponseError or NetworkErrorType.DeserializationError);
        if (readable && exception is JentriApiException { ResponseDto.Errors: { Count: > 0 } errors })
            HandleErrors(errors);
        else
            HandleErrors([new ErrorDto { BusinessCode = exception.StatusCode, Message = "[HTTP] " + exception.Message }]);
    }

    public Response(Response other)
    {
        Url = other.Url;
        Success = other.Success;
        HandledError = other.HandledError;
        ErrorMessage = other.ErrorMessage;
        ExceptionMessage = other.ExceptionMessage;
        ErrorsDetails = other.ErrorsDetails;
        errorCodes.AddRange(other.errorCodes);
        errorMessages.AddRange(other.errorMessages);
    }

    public bool Success { get; set; }
    public string? Url { get; set; }

    /// <summary>The player has been told already: show nothing more.</summary>
    public bool HandledError { get; set; }

    /// <summary>The text for the player.</summary>
    public string? ErrorMessage { get; set; }

    public string? ExceptionMessage { get; set; }
    public ErrorsDetails? ErrorsDetails { get; set; }
    public IReadOnlyList<int> ErrorCodes => errorCodes;
    public IReadOnlyList<string> ErrorMessages => errorMessages;

    /// <summary>The back end has said no and would say it again. Silence, trouble on its side or on the way, and maintenance are no refusal.</summary>
    public bool IsRefusal => !Success && !IsMaintenance && ErrorCodes.Any(IsNo);

    /// <summary>The back end has not said no: what was asked for may have happened all the same.</summary>
    public bool IsUnanswered => !Success && !HandledError && !IsMaintenance && !ErrorCodes.Any(IsNo);

    bool IsMaintenance => ErrorCodes.Contains((int)ApplicationErrorType.Maintenance);

    public static string FormatError(int code, string? message) => $"[{code}]: {message}";

    // 464, 499 and 100000 are the transport's own, as 408 mostly is.
    static bool IsNo(int code) => code is (>= 400 and < 500 and not (408 or 429 or 464 or 499)) or (>= 1000 and < 100_000);

    void HandleErrors(IReadOnlyCollection<ErrorDto>? errors)
    {
        if (errors is not { Count: > 0 })
        {
            Success = true;
            return;
        }

        foreach (var error in errors)
        {
            var line = FormatError(error.BusinessCode, error.Message);
            errorCodes.Add(error.BusinessCode);
            errorMessages.Add(line);
            ErrorMessage += line + "\n";
        }

        ErrorsDetails = new ErrorsDetails(errors);
    }
}

public sealed class Response<T> : Response
{
    public Response(ApiException? exception)
        : base(exception)
    {
        if (exception is JentriApiException { ResponseDto: ResponseDto<T> envelope })
            Data = envelope.Data;
        Success = false;
    }

    public Response(ResponseDto<T> response)
        : base(response.Errors)
    {
        Data = response.Data;
        Success = Success && Data is not null;
    }

    public Response(T? data)
        : base(errors: null)
    {
        Data = data;
        Success = data is not null;
    }

    /// <summary>The same outcome with other data: how a resource turns its wire record into its model.</summary>
    public Response(Response other, T? data)
        : base(other)
    {
        Data = data;
        Success = other.Success && data is not null;
    }

    public Response(T? data, bool success)
        : base(errors: null)
    {
        Data = data;
        Success = success;
    }

    /// <summary>A failure of which the player knows already, or need not know.</summary>
    public static Response<T> Handled => new(default, false) { HandledError = true };

    public T? Data { get; }
}
