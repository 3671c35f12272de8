namespace Game.Session;

/// <summary>How far the check of the player's identity is.</summary>
public enum KycVerificationState
{
    IsVerified,
    OtpCompleted,
    NotVerified,
    InReview,
    KycDataFailed,
}
