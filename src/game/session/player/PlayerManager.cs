/*
 * Keeps the signed-in player's model in step with the back end. PlayerManager asks
 * IProfileResource for profile, level and balance, puts the answers into the one
 * IPlayerModelInternal it was given and raises PlayerDataChanged through the Mediator. Each load
 * or refresh draws a number from a shared counter, and Take compares it with the last one accepted
 * for that kind of answer before anything is stored. Opponents for tutorials and dummies are built
 * in PlayerModel objects of their own and raise nothing.
 */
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

    /// <summary>Somebody made up, for trying a screen without a real opponent.</summary>
    IPlayerModel CreateDummyRandomPlayerModel(string playerId);
}

public sealed class PlayerManager(IProfileResource profileResource, IIconsService iconsService, IPlayerModelInternal model) : IPlayerManager
{
    // Answers may overtake each other: none counts that was asked for before the one that is known.
    readonly Dictionary<Type, int> known = [];
    int questions;

    public IPlayerModel ModelReadonly => model;
    public bool IsAppleConnected => model.IsAppleConnected;
    public bool IsGoogleConnected => model.IsGoogleConnected;

    public async Task<bool> SetPlayerData()
    {
        // The three requests share one number because they are asked together. A refresh started
        // during the load gets a higher one and so wins over the load, whichever answers first.
        var question = ++questions;
        var profile = ShortWait.For(profileResource.GetProfile);
        var level = ShortWait.For(profileResource.GetPlayerLevel);
        var balance = ShortWait.For(profileResource.GetBalance);
        await Task.WhenAll(profile, level, balance);
        // Without a profile nothing is stored and no event goes out, even when level and balance
        // arrived.
        if (!profile.Result.Success)
            return false;

        // A level or balance that failed is shown as 0 until the next refresh: the start does not wait for them.
        Take(question, profile.Result.Data!, SetProfile);
        Take(question, level.Result.Data, model.SetLevelModel);
        Take(question, balance.Result.Data, model.SetBalanceModel);
        RaiseChanged();
        return true;
    }

    public Task RefreshProfile() => RefreshAsync(profileResource.GetProfile, SetProfile);

    public Task RefreshLevelAndExp() => RefreshAsync(profileResource.GetPlayerLevel, model.SetLevelModel);

    public Task RefreshBalanceModel() => RefreshAsync(profileResource.GetBalance, model.SetBalanceModel);

    public void AddConnectedPlatform(LogInType platform)
    {
        model.AddConnectedPlatform(platform);
        RaiseChanged();
    }

    public void RemoveConnectedPlatform(LogInType platform)
    {
        model.RemoveConnectedPlatform(platform);
        RaiseChanged();
    }

    public void ClearConnectedPlatforms() => model.ClearConnectedPlatforms();

    public void SetKycState(KycVerificationState state)
    {
        model.SetKycState(state);
        RaiseChanged();
    }

    /// <summary>
    /// Null while there is no profile or nothing is chosen; a category other than these two throws.
    /// </summary>
    public string? GetPlayerSelectedCodeForCategory(CustomizationCategory category) => category switch
    {
        CustomizationCategory.Avatars => model.Profile?.Avatar?.Code,
        CustomizationCategory.Borders => model.Profile?.Border?.Code,
        _ => throw new ArgumentOutOfRangeException(nameof(category), category, null),
    };

    public IPlayerModel CreateTutorialPlayerModel(ProfileModel profile, PlayerLevelModel level, PlayerBalanceModel? balance)
    {
        var opponent = new PlayerModel();
        opponent.SetProfileModel(profile);
        opponent.SetLevelModel(level);
        // Opponents in the practice match have no money to tell of.
        if (balance is not null)
            opponent.SetBalanceModel(balance);
        return opponent;
    }

    public IPlayerModel CreateDummyRandomPlayerModel(string playerId)
    {
        var games = Random.Shared.Next(100);
        // Next leaves out its upper bound, so wins stay below games: with 8 games there are at
        // most 7 wins and a Rate of 0.875. Next(0) gives 0, and the test for 0 games below avoids
        // dividing 0 by 0.
        var wins = Random.Shared.Next(games);
        var profile = new ProfileModel
        {
            PlayerId = playerId,
            Nickname = $"Dummy Opponent {Random.Shared.Next(1, 100)}",
            Avatar = Look("41", "avatar-cat", "avatar-bunny", "avatar-frog", "avatar-fox", "avatar-robot"),
            Border = Look("201", "border-leaf", "border-ice", "border-candy"),
            Games = games,
            Wins = wins,
            Rate = games == 0 ? 0 : (double)wins / games,
        };
        profile.TakePicturesFrom(iconsService);
        var dummy = new PlayerModel();
        dummy.SetProfileModel(profile);
        dummy.SetLevelModel(new(new PlayerLevelResponseDto
        {
            CurrentLevel = Random.Shared.Next(1, 100),
            CurrentXp = Random.Shared.Next(500),
            XpToNextLevel = 500,
            CurrentLevelMedal = "",
            NextLevelMedal = "",
        }));
        return dummy;

        static ThemeSelection Look(string code, params string[] pictures) =>
            new() { Code = code, Path = $"{AppDeclinationManager.AppDeclination.ActiveUrl}/files/{Random.Shared.GetItems(pictures, 1)[0]}.png" };
    }

    /// <summary>
    /// A failed answer leaves the model as it was and raises nothing, unlike in SetPlayerData,
    /// where a failed level or balance is stored.
    /// </summary>
    async Task RefreshAsync<T>(Func<CancellationToken, Task<Response<T>>> ask, Action<T> take)
    {
        var question = ++questions;
        var response = await ask(default);
        if (response.Success && Take(question, response.Data!, take))
            RaiseChanged();
    }

    bool Take<T>(int question, T answer, Action<T> take)
    {
        // Say a load has number 3 and a balance refresh number 4. If 4 answers first, known holds
        // 4 for PlayerBalanceModel and the load's balance is dropped, while its profile and level
        // can still count, because each type has its own entry.
        if (question < known.GetValueOrDefault(typeof(T)))
            return false;
        known[typeof(T)] = question;
        take(answer);
        return true;
    }

    void SetProfile(ProfileModel profile)
    {
        // The loaders have to be set first, because the two updates do nothing without them. The
        // updates are not awaited, so PlayerDataChanged can go out while the cached pictures are
        // still missing.
        profile.TakePicturesFrom(iconsService);
        profile.UpdateAvatarCachedSprite().Forget();
        profile.UpdateBorderCachedSprite().Forget();
        model.SetProfileModel(profile);
    }

    /// <summary>
    /// The event carries the same live model each time, so a listener cannot compare old with new
    /// through it.
    /// </summary>
    void RaiseChanged() => Mediator.Raise(new PlayerDataChanged(model));
}
