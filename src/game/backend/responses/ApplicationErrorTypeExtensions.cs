/*
 * Turns an error code into the key of the text shown to the player. HTTP statuses such as 404 and
 * the back end's own codes such as 2403 share one table, so a number can have only one text.
 * Several codes may share a key: 2302 and 2318 both give OnlyGemsAvailable. A number that is not
 * listed, for example 409 or -1, falls to the last arm and gives ServerUnavailable, so the lookup
 * itself does not fail on a new code.
 */
namespace Game.Backend;

public static class ApplicationErrorTypeExtensions
{
    /// <summary>
    /// Casts and hands over to the overload below, so an enum value and a raw code get the same
    /// key.
    /// </summary>
    public static string ToFriendlyLocKey(this ApplicationErrorType error) => ToFriendlyLocKey((int)error);

    /// <summary>The key of the text that tells the player about this code.</summary>
    public static string ToFriendlyLocKey(int errorCode) => errorCode switch
    {
        400 or 2413 or 2414 or 2500 => LocKeys.Error.BadRequest,
        401 => LocKeys.Error.Unauthorized,
        402 or 1101 or 1102 => LocKeys.Error.InsufficientFunds,
        403 => LocKeys.Error.Forbidden,
        404 => LocKeys.Error.NotFound,
        408 => LocKeys.Error.RequestTimeout,
        500 or 1100 => LocKeys.Error.InternalServer,
        503 => LocKeys.Error.ServiceUnavailable,
        901 => LocKeys.Error.ResponseError,
        902 => LocKeys.Error.EmptyResponseError,
        999 => LocKeys.Error.DeserializationError,
        1103 => LocKeys.Error.OutdatedGameRules,
        1302 => LocKeys.Error.InvalidTutorialStatus,
        1501 => LocKeys.Error.TrophyRoadAlreadyClaimed,
        1502 => LocKeys.Error.TrophyRoadExpired,
        1601 => LocKeys.Error.NicknameConflict,
        1703 => LocKeys.Error.ProviderAlreadyInUse,
        1704 => LocKeys.Error.ActiveSessionExists,
        2202 => LocKeys.Error.WithdrawalAlreadyPending,
        2210 => LocKeys.Error.WithdrawalNoSuccessfulDeposit,
        2302 or 2304 or 2305 or 2307 or 2318 => LocKeys.GeoCompliance.OnlyGemsAvailable,
        2303 or 2312 or 2314 => LocKeys.GeoCompliance.PermissionDeniedError,
        2306 or 2309 or 2310 or 2311 or 2313 or 2315 => LocKeys.GeoCompliance.SomethingWrong,
        2402 or 2404 or 2405 => LocKeys.Kyc.InvalidPhoneNumber,
        2403 => LocKeys.Kyc.UsedPhoneNumber,
        2411 => LocKeys.Kyc.TooManyOtpRequests,
        2420 => LocKeys.Kyc.PhoneNumberMismatch,
        2421 => LocKeys.Kyc.ErrorIdentityInProgress,
        2600 or 2601 => LocKeys.Error.OfferNoLongerAvailable,
        _ => LocKeys.Error.ServerUnavailable,
    };
}
