namespace Game.Compliance;

/// <summary>The steps by which a player proves who he is.</summary>
public enum KycFlowState
{
    /// <summary>The way ends here.</summary>
    None,

    /// <summary>Birth date and phone number.</summary>
    IdentityInput,

    /// <summary>The code that came by text message.</summary>
    OtpVerification,

    /// <summary>The back end looks up what it can find out by the phone number.</summary>
    DataCollectingProcess,

    PersonalDataInput,

    /// <summary>What was filled in is on its way.</summary>
    DocumentSubmission,

    DocumentSubmitted,
    DocumentVerificationFailed,

    /// <summary>Somebody else has proved to be this person.</summary>
    DocumentDuplicated,

    PhotoVerificatrion,
    DocumentVerificationCompleted,
}
