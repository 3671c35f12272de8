using Game.Profile;

namespace Game.Session;

/// <summary>Loads the signed-in player's data and tells everyone when they change.</summary>
public interface IPlayerManager
{
    IPlayerModel ModelReadonly { get; }
    bool IsAppleConnected { get; }
    bool IsGoogleConnected { get; }

    /// <summary>Loads everything; false when there is no profile to be had.</summary>
    Task<bool> SetPlayerData();

    Task RefreshProfile();

    Task RefreshLevelAndExp();

    Task RefreshBalanceModel();

    void AddConnectedPlatform(LogInType platform);

    void RemoveConnectedPlatform(LogInType platform);

    /// <summary>Silent, unlike the others.</summary>
    void ClearConnectedPlatforms();

    void SetKycState(KycVerificationState state);

    string? GetPlayerSelectedCodeForCategory(CustomizationCategory category);

    /// <summary>An opponent of a tutorial; the signed-in player stays as he is.</summary>
    IPlayerModel CreateTutorialPlayerModel(ProfileModel profile, PlayerLevelModel level, PlayerBalanceModel? balance);
}
