/// <summary>The app's own drawings in place of those of the back end: a path is the name of a drawing.</summary>
sealed class SampleIcons : IRewardIconsService
{
    /// <summary>Remote pictures are there when it ends.</summary>
    public Task Loaded { get; set; } = Task.CompletedTask;

    /// <summary>The screen whose pictures cannot be had.</summary>
    public string? FailsFor { get; set; }

    public Sprite? GetExperienceSprite() => Build.Art("xp");

    /// <summary>
    /// Passes no name, so FailsFor cannot make this lookup throw.
    /// </summary>
    public Sprite? GetSpriteForRewardResultScreen(string code) => GetIconForReward(code, null);

    /// <summary>
    /// The failure case stands first so that it wins over every code: when the name equals
    /// FailsFor, even "GEMS" throws. A null name never fails, also while FailsFor is null. Unknown
    /// codes get "cash".
    /// </summary>
    public Sprite? GetIconForReward(string code, string? popupBusinessName) => Build.Art(code switch
    {
        _ when popupBusinessName is not null && popupBusinessName == FailsFor => throw new IOException("The picture is broken."),
        "GEMS" => "gem",
        "BONUS_CASH" => "bonus-cash",
        "EXTRA_GRAB" => "extra-grab",
        "NEXT_GRAB_MULTIPLIER" => "double-grab",
        "FREEZE" => "freeze",
        "INK_SPLASH" => "ink",
        "TIME_OFF" => "time-off",
        _ => "cash",
    });

    public async Task<Sprite?> GetIconForRewardAsync(string code, string? popupBusinessName, CancellationToken token)
    {
        // A cancelled token ends only this wait, not Loaded itself. If Loaded fails, its exception
        // comes out here.
        await Loaded.WaitAsync(token);
        return GetIconForReward(code, null);
    }

    /// <summary>
    /// Tries the code as the name of a drawing first, then as a reward. "xp" can thus be found
    /// directly, while a code without a drawing of its own goes through the reward table and ends
    /// at "cash" if unknown there.
    /// </summary>
    public Sprite? GetIconForCode(string? code, string? popupBusinessName, FallbackCategory category) => Build.Art(code ?? "") ?? GetIconForReward(code ?? "", null);

    public async Task<Sprite?> GetIconForCodeAsync(string? code, string? popupBusinessName, FallbackCategory category, CancellationToken token)
    {
        // The lookup starts only after Loaded has ended, so a pending task keeps the picture away.
        await Loaded.WaitAsync(token);
        return GetIconForCode(code, popupBusinessName, category);
    }

    public Sprite? GetSprite(string? iconPath, FallbackCategory category) => iconPath is null ? null : Build.Art(iconPath);

    /// <summary>
    /// A missing image or path gives null, with no fallback drawing; the name and category have no
    /// influence.
    /// </summary>
    public Sprite? GetSprite(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category) => GetSprite(image?.IconPath, category);

    /// <summary>
    /// Does not wait for Loaded or look at the token: the task is already complete when returned.
    /// </summary>
    public Task<Sprite?> GetSpriteAsync(string? iconPath, CancellationToken token, FallbackCategory category) => Task.FromResult(GetSprite(iconPath, category));

    public Task<Sprite?> GetSpriteAsync(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category, CancellationToken token) =>
        Task.FromResult(GetSprite(image, popupBusinessName, category));

    public Task PreloadAsync(RemoteImageModel? image, FallbackCategory category, CancellationToken token) => Task.CompletedTask;
}
