namespace Game.Session;

/// <summary>Everything known about the signed-in player. Only the player manager changes it.</summary>
public interface IPlayerModel
{
    string? PlayerId { get; }

    /// <summary>The back end's id of the present session.</summary>
    string? SessionId { get; }

    ProfileModel? Profile { get; }
    PlayerBalanceModel? Balance { get; }
    PlayerLevelModel? LevelModel { get; }
    int Level { get; }
    int Exp { get; }
    int ExpForNextLevel { get; }
    bool IsGuest { get; }
    bool IsAppleConnected { get; }
    bool IsGoogleConnected { get; }

    /// <summary>Changes with the player: not to be kept.</summary>
    IReadOnlyCollection<LogInType> ConnectedPlatforms { get; }

    KycVerificationState KycState { get; }
    FtueModel Ftue { get; }
}

public interface IPlayerModelInternal : IPlayerModel
{
    void AddConnectedPlatform(LogInType platform);

    void RemoveConnectedPlatform(LogInType platform);

    void ClearConnectedPlatforms();

    void SetProfileModel(ProfileModel? profile);

    void SetLevelModel(PlayerLevelModel? level);

    void SetBalanceModel(PlayerBalanceModel? balance);

    void SetKycState(KycVerificationState state);
}

/// <summary>The signed-in player's data are new.</summary>
public readonly record struct PlayerDataChanged(IPlayerModel NewData) : ISystemEvent;
