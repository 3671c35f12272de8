namespace Game.Backend;

/// <summary>What kind of failure the retry chain is looking at. Values from 400 to 599 are HTTP statuses.</summary>
public enum NetworkErrorType
{
    Unknown = -1,
    None = 0,
    NetworkError = 400,
    Unauthorized = 401,
    InsufficientFunds = 402,
    Forbidden = 403,
    NotFound = 404,
    Timeout = 408,
    Conflict = 409,
    PreconditionFailed = 412,
    UnprocessableEntity = 422,
    InternalServerError = 500,
    ServiceUnavailable = 503,
    ResponseError = 901,
    EmptyResponseError = 902,
    DeserializationError = 999,
}
