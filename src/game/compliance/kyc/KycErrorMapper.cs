/*
 * Turns the error codes of a refused call into what the check can act on. VerdictOf looks for a
 * code that settles where the player goes next, and FieldErrorsOf collects reasons to show beside
 * the fields. KycService asks for the verdict first and turns to the field errors when there is
 * none, while the photo check uses the verdict alone. Both methods keep no state and work through
 * the codes in the order in which the response lists them.
 */
namespace Game.Compliance;

/// <summary>What a refusal is about.</summary>
public enum KycFieldErrorKind
{
    Name,
    LastName,
    Ssn,
    Address,
    City,
    State,
    Zip,
    Phone,
    BirthDate,
    Otp,

    /// <summary>All of it together.</summary>
    SomeInputData,
}

/// <summary>Reads the refusals of the identity check.</summary>
public static class KycErrorMapper
{
    const string FieldErrorsKey = "fieldErrors";

    /// <summary>Where a final word about the player leads, whichever call brings it; null when there is none.</summary>
    /// <param name="next">The step after the one that is refused because it has been done before.</param>
    public static KycFlowState? VerdictOf(Response refused, KycFlowState next)
    {
        // The first code that has a verdict wins, so the order of the codes matters; codes without
        // one are passed over.
        foreach (var code in refused.ErrorCodes)
        {
            // A step that was done before counts as done now. When the birth date is sent with
            // OtpVerification as next, DateOfBirthAlreadyVerified answers OtpVerification and the
            // player moves on. A confirmed phone leads to DataCollectingProcess whatever next is,
            // which skips the code.
            KycFlowState? verdict = (ApplicationErrorType)code switch
            {
                ApplicationErrorType.DateOfBirthAlreadyVerified or ApplicationErrorType.IdentityAlreadyVerified or ApplicationErrorType.PhotoAlreadyVerified => next,
                ApplicationErrorType.PhoneNumberAlreadyVerified => KycFlowState.DataCollectingProcess,
                ApplicationErrorType.KycNoMoreAttempts or ApplicationErrorType.AdditionalVerificationRequired => KycFlowState.PhotoVerificatrion,
                ApplicationErrorType.DataDuplicated => KycFlowState.DocumentDuplicated,
                ApplicationErrorType.KycLegalReasons or ApplicationErrorType.SSNUnverifiable or ApplicationErrorType.SSNRequired
                    or ApplicationErrorType.PreconditionFailed or ApplicationErrorType.ProviderOptionsInvalid => KycFlowState.DocumentVerificationFailed,
                _ => null,
            };
            if (verdict is not null)
                return verdict;
        }

        return null;
    }

    /// <summary>The reasons by field, in words for the player.</summary>
    public static IReadOnlyDictionary<KycFieldErrorKind, string> FieldErrorsOf(Response refused)
    {
        var errors = new Dictionary<KycFieldErrorKind, string>();
        foreach (var (i, code) in refused.ErrorCodes.Index())
        {
            // Cuts off the prefix that FormatError puts before a message, by measuring what it
            // makes of the same code with empty text. This needs ErrorMessages to run parallel to
            // ErrorCodes, and each message to start with that prefix.
            var said = refused.ErrorMessages[i][Response.FormatError(code, "").Length..];
            switch ((ApplicationErrorType)code)
            {
                case ApplicationErrorType.InvalidDateOfBirth:
                    Add(KycFieldErrorKind.BirthDate, said);
                    break;
                // The empty text makes Add fall back on the general request to check the phone
                // number, so the back end's own words are not shown.
                case ApplicationErrorType.BadRequest or ApplicationErrorType.PhoneNotFound or ApplicationErrorType.WrongPhoneNumber:
                    Add(KycFieldErrorKind.Phone, "");
                    break;
                case ApplicationErrorType.PhoneNumberInUse or ApplicationErrorType.PhoneNumberMismatch:
                    Add(KycFieldErrorKind.Phone, LocalizationService.Get(ApplicationErrorTypeExtensions.ToFriendlyLocKey(code)));
                    break;
                case ApplicationErrorType.InvalidOtpCode or ApplicationErrorType.OtpExpired:
                    Add(KycFieldErrorKind.Otp, said);
                    break;
                case ApplicationErrorType.IdentityProviderBadRequest:
                    Add(KycFieldErrorKind.SomeInputData, said);
                    break;
                // The details name the single fields. When they hold no such list the case does
                // not match, and the code adds nothing.
                case ApplicationErrorType.IdentityDataMismatch or ApplicationErrorType.IdentityDataValidationError
                    when refused.ErrorsDetails!.TryGetDetailForCode<List<ApiFieldErrorDto?>>(code, FieldErrorsKey, out var fields):
                    foreach (var field in fields!.OfType<ApiFieldErrorDto>())
                    {
                        // A field name without a kind is only logged; the player does not see its
                        // message.
                        if (KindOf(field.Field) is { } kind)
                            Add(kind, field.Message);
                        else
                            Debug.LogWarning($"KYC: unmapped field error '{field.Field}'");
                    }

                    break;
            }
        }

        // They are checked against each other, so either may be the wrong one.
        if (errors.TryGetValue(KycFieldErrorKind.Zip, out var zip))
            errors.TryAdd(KycFieldErrorKind.State, zip);
        else if (errors.TryGetValue(KycFieldErrorKind.State, out var state))
            errors.Add(KycFieldErrorKind.Zip, state);
        // May be empty, since codes without a case above add nothing. KycService relies on this
        // when it looks for one kind with ContainsKey.
        return errors;

        // The first reason for a kind stays and later ones are dropped, because TryAdd does not
        // overwrite. Blank or missing text is replaced by the general words for that kind.
        void Add(KycFieldErrorKind kind, string? said) => errors.TryAdd(kind, string.IsNullOrWhiteSpace(said) ? LocalizationService.Get(PleaseCheck(kind)) : said);
    }

    /// <summary>
    /// The names must match exactly, upper and lower case included. Null and unknown names answer
    /// null.
    /// </summary>
    static KycFieldErrorKind? KindOf(string? field) => field switch
    {
        "firstName" => KycFieldErrorKind.Name,
        "lastName" => KycFieldErrorKind.LastName,
        "ssn" or "ssnLast4" => KycFieldErrorKind.Ssn,
        "street" => KycFieldErrorKind.Address,
        "city" => KycFieldErrorKind.City,
        "state" => KycFieldErrorKind.State,
        "zip" => KycFieldErrorKind.Zip,
        "dateOfBirth" => KycFieldErrorKind.BirthDate,
        _ => null,
    };

    /// <summary>
    /// Kinds that are not listed, such as Otp, get the general InvalidData text.
    /// </summary>
    static string PleaseCheck(KycFieldErrorKind kind) => kind switch
    {
        KycFieldErrorKind.Name => LocKeys.Kyc.InvalidFirstName,
        KycFieldErrorKind.LastName => LocKeys.Kyc.InvalidLastName,
        KycFieldErrorKind.Ssn => LocKeys.Kyc.InvalidLastSsnDigits,
        KycFieldErrorKind.Address => LocKeys.Kyc.InvalidAdressLine,
        KycFieldErrorKind.City => LocKeys.Kyc.InvalidCity,
        KycFieldErrorKind.State => LocKeys.Kyc.InvalidState,
        KycFieldErrorKind.Zip => LocKeys.Kyc.InvalidZip,
        KycFieldErrorKind.Phone => LocKeys.Kyc.InvalidPhoneNumber,
        KycFieldErrorKind.BirthDate => LocKeys.Kyc.InvalidBirthDate,
        KycFieldErrorKind.SomeInputData => LocKeys.Kyc.PersonalDataMissmatch,
        _ => LocKeys.Kyc.InvalidData,
    };

    sealed record ApiFieldErrorDto(string? Field, string? Message);
}
