namespace Game.Content;

/// <summary>What a picture shows, which decides about its stand-in.</summary>
public enum FallbackCategory
{
    Default,
    Avatar,
    Border,
    Gems,
    BonusCash,
    Cash,
    Boosters,
    ShopItem,
    Medal,
    GameCardBackground,
}

/// <summary>Which of the two sets of stand-ins is shown: the players' own, or one that nobody overlooks.</summary>
public enum FallbackMode
{
    Release = 0,
    Debug = 1,
}

/// <summary>The built-in pictures that stand in for remote ones: files by category and by item code.</summary>
public sealed record PictureDefaults(
    Dictionary<FallbackCategory, string> Fallbacks,
    Dictionary<FallbackCategory, string> DebugFallbacks,
    Dictionary<string, string> Rewards,
    Dictionary<string, string> Results,
    string Experience)
{
    public FallbackMode Mode { get; set; }

    /// <summary>Treats every remote picture as missing.</summary>
    public bool ForceNullSprites { get; set; }

    public static PictureDefaults Load() =>
        BuiltInFiles.Load<PictureDefaults>("config/pictures") ?? throw new FileNotFoundException("assets/config/pictures.json is missing.");

    public Sprite? GetFallback(FallbackCategory category)
    {
        var fallbacks = Mode == FallbackMode.Debug ? DebugFallbacks : Fallbacks;
        return Find(fallbacks, category) ?? Find(fallbacks, FallbackCategory.Default);
    }

    public Sprite? GetFallbackForCode(string code) => Find(Rewards, code) ?? GetFallback(FallbackCategory.Default);

    public Sprite? GetSpriteForResults(string code) => Find(Results, code) ?? GetFallbackForCode(code);

    public Sprite? GetExperienceSprite() => Sprite.Load(Experience);

    static Sprite? Find<T>(Dictionary<T, string> files, T key) where T : notnull =>
        files.TryGetValue(key, out var file) ? Sprite.Load(file) : null;
}
