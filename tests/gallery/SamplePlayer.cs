using Game.Profile;
using Game.Session;
using Game.Theme;

/// <summary>A signed-in player for pictures and tests; nothing is asked of a back end.</summary>
sealed class SamplePlayer : IPlayerManager, IPlayerModel
{
    public SamplePlayer() => Profile!.SetAvatarSpriteDelegate((_, _) => Task.FromResult(Build.Art("avatar-fox")));

    public IPlayerModel ModelReadonly => this;
    public string? PlayerId => Profile?.PlayerId;
    public string? SessionId => null;
    public ProfileModel? Profile { get; set; } = new() { PlayerId = "sample", Nickname = "PixelFox", Avatar = new ThemeSelection { Path = "fox" } };
    public PlayerBalanceModel? Balance { get; set; } = new() { Cash = 10050, BonusCash = 2500, TotalCash = 12550, Gems = 248000 };
    public PlayerLevelModel? LevelModel => null;
    public int Level => 12;
    public int Exp => 620;
    public int ExpForNextLevel => 1000;
    public bool IsGuest => false;
    public bool IsAppleConnected => false;
    public bool IsGoogleConnected => true;
    public IReadOnlyCollection<LogInType> ConnectedPlatforms => [];
    public KycVerificationState KycState => default;
    public FtueModel Ftue { get; } = new();

    public Task<bool> SetPlayerData() => Task.FromResult(true);

    public Task RefreshProfile() => Task.CompletedTask;

    public Task RefreshLevelAndExp() => Task.CompletedTask;

    public Task RefreshBalanceModel() => Task.CompletedTask;

    public void AddConnectedPlatform(LogInType platform)
    {
    }

    public void RemoveConnectedPlatform(LogInType platform)
    {
    }

    public void ClearConnectedPlatforms()
    {
    }

    public void SetKycState(KycVerificationState state)
    {
    }

    public string? GetPlayerSelectedCodeForCategory(CustomizationCategory category) => null;

    public IPlayerModel CreateDummyRandomPlayerModel(string playerId) => this;

    public IPlayerModel CreateTutorialPlayerModel(ProfileModel profile, PlayerLevelModel level, PlayerBalanceModel? balance) => this;
}
