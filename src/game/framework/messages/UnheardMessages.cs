// Messages that have neither a sender nor a listener yet.

public enum TutorialInputAction
{
    /// <summary>
    /// Being 0, this is also the Action of a default TutorialInput.
    /// </summary>
    Left = 0,
    Right = 1,
    Up = 2,
    Down = 3,
    Grab = 4,
}

public readonly record struct BoosterUsed(string BoosterCode) : ISystemEvent;

/// <summary>
/// The positional PushMode is what implements IScreenSort, so renaming it breaks the interface.
/// </summary>
public readonly record struct OpenPreviewPanel(string Type, PushMode PushMode) : IScreenSort;

public readonly record struct ShowConnectionIssuePanel(PushMode PushMode, string Message) : IScreenSort;

public readonly record struct OpenKYCVerification(PushMode PushMode) : IScreenSort;

public readonly record struct TryToLinkAccount : ISystemEvent;

/// <summary>
/// Carries no PushMode, so unlike OpenKYCVerification its sender can't choose between in front and
/// behind.
/// </summary>
public readonly record struct OpenWithdraw : ISystemEvent;

public readonly record struct OpenPrivacyPolicy : ISystemEvent;

public readonly record struct OpenTermsOfUse : ISystemEvent;

public readonly record struct ConnectionIssueUserInput(bool Response) : ISystemEvent;

public readonly record struct TutorialInput(TutorialInputAction Action) : ISystemEvent;
