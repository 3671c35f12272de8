/*
 * Names the numeric codes that a failed call can carry. The border at 1000 is also
 * FirstBusinessCode in ResponseMessageProcessor, which sorts codes by it and shows the player the
 * upper group when there is one: with 400 and 1601 he reads only the text for 1601, with 400 alone
 * the text for 400. The numbers from 1000 on are the back end's, so they are written out and must
 * not be renumbered.
 */
namespace Game.Backend;

/// <summary>The codes of a failed call: below 1000 those of HTTP and of this client, from 1000 on the back end's own.</summary>
public enum ApplicationErrorType
{
    Unknown = -1,
    /// <summary>
    /// Zero is what an unset value of this type holds, so a forgotten assignment reads as None and
    /// not as Unknown.
    /// </summary>
    None = 0,
    BadRequest = 400,
    Unauthorized = 401,
    PaymentRequired = 402,
    Forbidden = 403,
    /// <summary>
    /// Tells only the HTTP status. What was missing can have a code of its own, such as 1504 or
    /// 1800, and that one wins over 404 when both come.
    /// </summary>
    NotFound = 404,
    Timeout = 408,
    Conflict = 409,
    UnprocessableEntity = 422,
    InternalServerError = 500,
    ServiceUnavailable = 503,
    /// <summary>
    /// The client's own codes have to stay below 1000. A higher one would count as the back end's
    /// word and push the HTTP codes out of the player's message.
    /// </summary>
    ResponseError = 901,
    EmptyResponseError = 902,
    DeserializationError = 999,

    // Entering a game
    GameGenericError = 1100,
    InsufficientFunds = 1101,
    InsufficientRealFunds = 1102,
    OutdatedGameRules = 1103,

    // Wallet
    InsufficientBalance = 1200,
    WalletNotFound = 1201,
    InvalidTransactionCategory = 1202,
    AmountMustBePositive = 1203,
    DebitRequired = 1204,
    InvalidCurrencyForWallet = 1205,
    InvalidWalletForCurrency = 1206,

    // Tutorials
    FtueClaimNotFound = 1300,
    /// <summary>
    /// No member has 1301, so the number must be written: without it this one would become 1301,
    /// one more than the member before.
    /// </summary>
    InvalidTutorialStatus = 1302,

    // Items
    ItemNotFound = 1400,
    NotInventoryDestination = 1401,
    NotConsumable = 1402,
    InsufficientPlayerItemQuantity = 1403,

    // Trophy road and experience
    TrophyRoadClaimNotFound = 1500,
    TrophyRoadAlreadyClaimed = 1501,
    TrophyRoadExpired = 1502,
    InvalidExperienceAmount = 1503,
    PlayerNotFound = 1504,
    LevelConfigurationNotFound = 1505,

    // Profile
    InvalidAvatar = 1600,
    NicknameConflict = 1601,
    ProfileDeleteFailed = 1602,
    InvalidCosmeticCode = 1603,
    CosmeticWrongGroup = 1604,
    CosmeticNotAvailable = 1605,

    // Account and ways of signing in
    ProviderAlreadyAttached = 1700,
    ActionNotAllowed = 1701,
    InconsistentData = 1702,
    ProviderAlreadyInUse = 1703,
    ActiveSessionExists = 1704,
    SuspendedAccount = 1705,

    // Match
    MatchNotFound = 1800,
    MatchInvalidStatus = 1801,
    MatchParticipantMismatch = 1802,
    MatchPlayerNotLoaded = 1803,
    MatchInvalidQueueId = 1804,
    MatchActiveParticipantNotFound = 1805,
    MatchGrabsRemainingNotAvailable = 1806,
    MatchParticipantsNotFound = 1807,
    MatchBoosterNotAvailable = 1808,
    MatchUnknownBoosterCode = 1809,
    MatchBoosterLockBusy = 1810,
    MatchBoosterAlreadyActive = 1811,

    // Orders
    OrderNotFound = 1900,
    InvalidProductForOrder = 1901,
    OrderAlreadyProcessed = 1902,
    InvalidOrderState = 1903,
    OrderGuestDepositBlocked = 1905,

    // Item icons
    ItemIconPathRequired = 2000,

    // Store receipts
    AppleVerificationFailed = 2100,
    AppleProductMismatch = 2101,
    AppleReceiptAlreadyUsed = 2102,

    // Withdrawals
    WithdrawalNotFound = 2200,
    WithdrawalAlreadyProcessed = 2201,
    WithdrawalAlreadyPending = 2202,
    /// <summary>
    /// A value apart from InsufficientBalance (1200) and WithdrawalExceedsBalance (2205); a check
    /// for one does not catch the others.
    /// </summary>
    InsufficientBalanceForWithdrawal = 2203,
    WithdrawalMinAmount = 2204,
    WithdrawalExceedsBalance = 2205,
    WithdrawalDailyLimit = 2206,
    WithdrawalMonthlyLimit = 2207,
    WithdrawalConfigMissing = 2208,
    WithdrawalNotCancellable = 2209,
    NoSuccessfulDepositForWithdrawal = 2210,
    WithdrawalInvalidAmount = 2211,

    // Location
    GeoComplianceUpdateGeo = 2300,
    /// <summary>
    /// 2301 has no name here, nor have 2308, 2316 and 2317. A cast from int succeeds for them all
    /// the same, so a switch over these codes needs a default.
    /// </summary>
    GeocomplianceStateUnavailable = 2302,
    GeocompliancePermissionDenied = 2303,
    GeoCompliancePayloadStale = 2304,
    GeoCompliancePayloadRejected = 2305,
    GeoComplianceSdkUnexpected = 2306,
    GeoComplianceSdkAccessRestricted = 2307,
    GeoComplianceSdkInputInvalid = 2309,
    GeoComplianceSdkRequestCancelled = 2310,
    GeoComplianceSdkRequestConflict = 2311,
    GeoComplianceSdkPermissionsMissing = 2312,
    GeoComplianceSdkRequirementsMissing = 2313,
    GeoComplianceSdkIntegrityViolation = 2314,
    GeoComplianceSdkGeolocationExpired = 2315,
    GeoComplianceSdkNotAvailable = 2318,

    // Identity checks
    InvalidDateOfBirth = 2400,
    PhoneNumberAlreadyVerified = 2402,
    PhoneNumberInUse = 2403,
    PhoneNotFound = 2404,
    WrongPhoneNumber = 2405,
    InvalidOtpCode = 2407,
    OtpExpired = 2408,
    TooManyOtps = 2411,
    KycInternalError = 2413,
    KycPrerequisitesNotCompleted = 2414,
    IdentityAlreadyVerified = 2415,
    KycNoMoreAttempts = 2416,
    KycLegalReasons = 2417,
    AdditionalVerificationRequired = 2418,
    IdentityDataMismatch = 2419,
    PhoneNumberMismatch = 2420,
    IdentityVerificationInProgress = 2421,
    IdentityProviderBadRequest = 2422,
    /// <summary>
    /// Named like HTTP status 412, but it lies above 1000 and so counts as a business error.
    /// </summary>
    PreconditionFailed = 2423,
    PhotoAlreadyVerified = 2424,
    ProviderOptionsInvalid = 2425,
    SSNUnverifiable = 2426,
    DataDuplicated = 2427,
    SSNRequired = 2428,
    DateOfBirthAlreadyVerified = 2429,
    IdentityDataValidationError = 2430,

    // Configuration of the service
    ServiceMisconfiguration = 2500,

    // Claimable offers
    ClaimableOfferNotFound = 2600,
    ClaimableOfferGateClosed = 2601,

    // Maintenance
    Maintenance = 2800,
}
