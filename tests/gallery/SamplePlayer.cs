/*
 * Holds a fixed profile, balance and level that a test can replace through the setters, and serves
 * as both the player manager and its own model. The refresh methods change nothing: they return
 * Refreshed, so a test decides when the back end seems to have answered. Level and experience are
 * read from LevelModel on each access and follow a replacement at once.
 */
using Game.Profile;
using Game.Session;
using Game.Theme;

/// <summary>A signed-in player for pictures and tests; nothing is asked of a back end.</summary>
sealed class SamplePlayer : IPlayerManager, IPlayerModel
{
    /// <summary>
    /// Property initializers run before this body, so Profile is set by now. A profile assigned
    /// later does not get this delegate.
    /// </summary>
    public SamplePlayer() => Profile!.SetAvatarSpriteDelegate((_, _) => Task.FromResult(Build.Art("avatar-fox")));

    public IPlayerModel ModelReadonly => this;
    public string? PlayerId => Profile?.PlayerId;
    public string? SessionId => null;
    public ProfileModel? Profile { get; set; } = new() { PlayerId = "sample", Nickname = "PixelFox", Avatar = new ThemeSelection { Path = "fox" } };
    /// <summary>
    /// The total is the sum of the two kinds of cash: 10050 + 2500 = 12550. It is written out, so
    /// change them together.
    /// </summary>
    public PlayerBalanceModel? Balance { get; set; } = new() { Cash = 10050, BonusCash = 2500, TotalCash = 12550, Gems = 248000 };
    public PlayerLevelModel? LevelModel { get; set; } = new(new() { CurrentLevel = 12, CurrentXp = 620, XpToNextLevel = 1000, CurrentLevelMedal = "medal-4", NextLevelMedal = "medal-5" });
    /// <summary>
    /// Without a LevelModel the level and both experience values are 0.
    /// </summary>
    public int Level => LevelModel?.CurrentLevel ?? 0;
    public int Exp => LevelModel?.CurrentXp ?? 0;
    public int ExpForNextLevel => LevelModel?.XpToNextLevel ?? 0;
    public bool IsGuest => false;
    public bool IsAppleConnected => false;
    public bool IsGoogleConnected => true;
    public IReadOnlyCollection<LogInType> ConnectedPlatforms => [];
    public KycVerificationState KycState => default;
    public FtueModel Ftue { get; } = new();

    public Task<bool> SetPlayerData() => Task.FromResult(true);

    /// <summary>When the back end has answered.</summary>
    public Task Refreshed { get; set; } = Task.CompletedTask;

    /// <summary>
    /// All three refreshes share one task, so an unfinished one holds them up together.
    /// </summary>
    public Task RefreshProfile() => Refreshed;

    public Task RefreshLevelAndExp() => Refreshed;

    public Task RefreshBalanceModel() => Refreshed;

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

    /// <summary>
    /// The same player comes back whatever id is asked for, so changing the result changes this
    /// player.
    /// </summary>
    public IPlayerModel CreateDummyRandomPlayerModel(string playerId) => this;

    public IPlayerModel CreateTutorialPlayerModel(ProfileModel profile, PlayerLevelModel level, PlayerBalanceModel? balance) => this;
}
