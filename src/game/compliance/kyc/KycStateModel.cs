using Newtonsoft.Json;

namespace Game.Compliance;

/// <summary>What the back end has found out about the player so far.</summary>
public sealed class KycStateModel
{
    [JsonProperty("date_of_birth")]
    public KycCheckpoint? DateOfBirth { get; init; }

    [JsonProperty("phone_number")]
    public KycCheckpoint? PhoneNumber { get; init; }

    [JsonProperty("identity_data")]
    public KycCheckpoint? Identity { get; init; }

    [JsonProperty("identity_photo")]
    public KycCheckpoint? IdentityPhoto { get; init; }

    /// <summary>Where the player goes on.</summary>
    [JsonIgnore]
    public KycFlowState NextStep
    {
        get
        {
            if (IsMissing(DateOfBirth) || IsMissing(PhoneNumber) || IsMissing(Identity))
                return KycFlowState.IdentityInput;
            return (IdentityPhoto?.Status, Identity!.Status) switch
            {
                ("completed", _) => KycFlowState.DocumentVerificationCompleted,
                ("failed", _) => KycFlowState.DocumentVerificationFailed,
                (_, "failed") => AfterFailure(),
                ("pending", _) => Photos(),
                _ when DateOfBirth!.Status != "completed" || PhoneNumber!.Status != "completed" => KycFlowState.IdentityInput,
                (_, "completed") => KycFlowState.DocumentVerificationCompleted,
                _ => KycFlowState.DataCollectingProcess,
            };
        }
    }

    [JsonIgnore]
    public KycVerificationState Verification => NextStep switch
    {
        KycFlowState.DocumentVerificationCompleted => KycVerificationState.IsVerified,
        KycFlowState.DocumentSubmitted => KycVerificationState.InReview,
        KycFlowState.DocumentVerificationFailed or KycFlowState.DocumentDuplicated => KycVerificationState.KycDataFailed,
        _ => KycVerificationState.NotVerified,
    };

    // What has expired, or has a status that nobody knows, is asked for again.
    static bool IsMissing(KycCheckpoint? checkpoint) => checkpoint?.Status is not ("pending" or "completed" or "failed");

    KycFlowState AfterFailure() => Identity!.Details?.Reason?.ToLowerInvariant() switch
    {
        "no_match" => Photos(),
        "duplicated" => KycFlowState.DocumentDuplicated,
        _ => KycFlowState.DocumentVerificationFailed,
    };

    // Photos that are being looked at are not taken again.
    KycFlowState Photos() => IdentityPhoto is { Status: "pending", ProviderStatus: "complete" } ? KycFlowState.DocumentSubmitted : KycFlowState.PhotoVerificatrion;
}

/// <param name="Status">"pending", "completed", "failed" or "expired".</param>
public sealed record KycCheckpoint(string? Status, KycCheckpointDetails? Details)
{
    /// <summary>How far the service is that looks at photos: "created", "in_progress", "complete" or "failed".</summary>
    [JsonIgnore]
    public string? ProviderStatus => Details?.ProviderReference?.Status?.ToLowerInvariant();
}

/// <param name="Reason">Why it failed: "legal", "no_match", "duplicated" or "ssn_unverifiable".</param>
public sealed record KycCheckpointDetails(string? Reason, KycProviderReference? ProviderReference);

public sealed record KycProviderReference(string? Status);
