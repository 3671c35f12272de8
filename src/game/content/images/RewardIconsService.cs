/*
 * Finds reward pictures by item code, on top of the address lookups of IconsService. Initialise
 * starts LoadIcons, which fills imagesByCode from the back end and preloads the variants; until
 * the answer is there, codes are unknown. FindImage serves the lookups by code, which give null
 * for an unknown code, while the reward lookups go on to a built-in picture for it.
 */
namespace Game.Content;

/// <summary>The pictures of rewards by item code.</summary>
public interface IRewardIconsService : IIconsService
{
    Sprite? GetExperienceSprite();

    Sprite? GetSpriteForRewardResultScreen(string code);

    Sprite? GetIconForReward(string code, string? popupBusinessName);

    Task<Sprite?> GetIconForRewardAsync(string code, string? popupBusinessName, CancellationToken token = default);

    /// <summary>Null for a code that the back end has not given a picture.</summary>
    Sprite? GetIconForCode(string? code, string? popupBusinessName, FallbackCategory category);

    Task<Sprite?> GetIconForCodeAsync(string? code, string? popupBusinessName, FallbackCategory category, CancellationToken token = default);
}

public sealed class RewardIconsService(
    IPublicResource resource,
    IWebImagesService webImagesService,
    PictureDefaults defaults,
    IAssetUrlResolver assetUrlResolver,
    CancellationToken ended)
    : IconsService(webImagesService, defaults, assetUrlResolver), IRewardIconsService, IOnInitialise
{
    /// <summary>
    /// Ordinal, so codes must match in case, as they must in ToFallbackCategory.
    /// </summary>
    readonly Dictionary<string, RemoteImageModel> imagesByCode = new(StringComparer.Ordinal);

    public void Initialise()
    {
        LoadIcons().Forget();
        // Whoever started the app without a connection has one by now.
        Mediator.Subscribe<UserLoggedIn>(_ =>
        {
            // Once icons are registered, a later log-in costs no request.
            if (imagesByCode.Count == 0)
                LoadIcons().Forget();
        }, ended);
    }

    public Sprite? GetExperienceSprite() => Defaults.GetExperienceSprite();

    public Sprite? GetSpriteForRewardResultScreen(string code) => Defaults.GetSpriteForResults(code);

    public Sprite? GetIconForReward(string code, string? popupBusinessName)
    {
        if (GetIconForCode(code, popupBusinessName, code.ToFallbackCategory()) is { } sprite)
            return sprite;
        Debug.LogError($"Reward icon for {code} not found in cache, returning fallback");
        return Defaults.GetFallbackForCode(code);
    }

    public async Task<Sprite?> GetIconForRewardAsync(string code, string? popupBusinessName, CancellationToken token)
    {
        if (await GetIconForCodeAsync(code, popupBusinessName, code.ToFallbackCategory(), token) is { } sprite)
            return sprite;
        Debug.LogError($"Reward icon for {code} couldn't load, returning fallback");
        return Defaults.GetFallbackForCode(code);
    }

    public Sprite? GetIconForCode(string? code, string? popupBusinessName, FallbackCategory category) =>
        FindImage(code, popupBusinessName) is { } image ? GetSprite(image, popupBusinessName, category) : null;

    public async Task<Sprite?> GetIconForCodeAsync(string? code, string? popupBusinessName, FallbackCategory category, CancellationToken token) =>
        FindImage(code, popupBusinessName) is { } image ? await GetSpriteAsync(image, popupBusinessName, category, token) : null;

    async Task LoadIcons()
    {
        var response = await resource.GetRewardIconPaths(ended);
        if (response is not { Success: true, Data: { } icons })
            return;

        // Cleared only after a good answer, so a failed request leaves the known icons in place.
        imagesByCode.Clear();
        // Registration runs before the first wait inside each call, so the valid codes are known
        // here before the downloads are done.
        await Task.WhenAll(icons.RewardIcons.Select(icon => RegisterAndPreloadAsync(icon.Code, icon.Image)));
    }

    Task RegisterAndPreloadAsync(string? code, RemoteImageModel? image)
    {
        // GetAllUrls ignores variants for unmapped screens, so an icon with only such variants and
        // no IconPath is refused.
        if (string.IsNullOrEmpty(code) || image is null || AssetUrlResolver.GetAllUrls(image).Count == 0)
        {
            Debug.LogError($"Invalid code [{code}] or no image URLs provided for IconsService");
            return Task.CompletedTask;
        }

        // Registered before the preload, so that early requests find it and join the running
        // download. Of two icons with the same code, the later one wins.
        imagesByCode[code] = image;
        return PreloadAsync(image, FallbackCategory.Default, ended);
    }

    /// <summary>
    /// A registered image can still have nothing for this screen: with only a SHOP variant and no
    /// IconPath, "Arena" gets null, and no error is logged.
    /// </summary>
    RemoteImageModel? FindImage(string? code, string? popupBusinessName)
    {
        if (!string.IsNullOrEmpty(code) && imagesByCode.TryGetValue(code, out var image))
            return string.IsNullOrEmpty(AssetUrlResolver.Resolve(image, popupBusinessName)) ? null : image;
        Debug.LogError($"Requested icon id: {code} , but IconMapper does not contain this information");
        return null;
    }
}
