namespace Game.Compliance;

/// <summary>The check of who the player is, as the rest of the app sees it.</summary>
public interface IKycService
{
    /// <summary>The player has done his part: his state is worth asking for again.</summary>
    event Action? OnComplete;

    /// <summary>Opens the check at the step that comes next.</summary>
    void Show();

    /// <summary>As the back end knows it; null when it cannot be asked.</summary>
    Task<KycVerificationState?> GetKycState(CancellationToken token = default);
}
