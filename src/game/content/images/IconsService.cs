namespace Game.Content;

/// <summary>Remote pictures for screens. Each call gives the picture or its category's stand-in.</summary>
public interface IIconsService
{
    /// <summary>At once; a picture that is not there yet is fetched for the next time.</summary>
    Sprite? GetSprite(string? iconPath, FallbackCategory category);

    Sprite? GetSprite(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category);

    Task<Sprite?> GetSpriteAsync(string? iconPath, CancellationToken token, FallbackCategory category);

    Task<Sprite?> GetSpriteAsync(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category, CancellationToken token = default);

    /// <summary>Fetches every variant that some screen could ask for.</summary>
    Task PreloadAsync(RemoteImageModel? image, FallbackCategory category, CancellationToken token = default);
}

public class IconsService(IWebImagesService webImagesService, PictureDefaults defaults, IAssetUrlResolver assetUrlResolver) : IIconsService
{
    protected PictureDefaults Defaults { get; } = defaults;

    protected IAssetUrlResolver AssetUrlResolver { get; } = assetUrlResolver;

    public Sprite? GetSprite(string? iconPath, FallbackCategory category) =>
        ResolveSprite(category, [iconPath], webImagesService.GetSprite(iconPath));

    public Sprite? GetSprite(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category)
    {
        var candidates = AssetUrlResolver.GetCandidateUrls(image, popupBusinessName);
        // The sequence is lazy and stops at the first hit. If only the second of three addresses
        // is cached, the first starts to download, the second is shown and the third is left
        // alone.
        return ResolveSprite(category, candidates, candidates.Select(webImagesService.GetSprite).FirstOrDefault(sprite => sprite is not null));
    }

    public Task<Sprite?> GetSpriteAsync(string? iconPath, CancellationToken token, FallbackCategory category) =>
        FindAsync([iconPath], category, token);

    public Task<Sprite?> GetSpriteAsync(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category, CancellationToken token) =>
        FindAsync(AssetUrlResolver.GetCandidateUrls(image, popupBusinessName), category, token);

    public Task PreloadAsync(RemoteImageModel? image, FallbackCategory category, CancellationToken token) =>
        Task.WhenAll(AssetUrlResolver.GetAllUrls(image).Select(url => GetSpriteAsync(url, token, category)));

    async Task<Sprite?> FindAsync(IReadOnlyList<string?> urls, FallbackCategory category, CancellationToken token)
    {
        Sprite? sprite = null;
        foreach (var url in urls)
        {
            // Null means a failed load or a cancelled wait, so the token must be checked before
            // the next address is tried.
            sprite = await webImagesService.GetSpriteAsync(url, token);
            // Whoever has left does not care whether the picture could be had.
            if (token.IsCancellationRequested)
                return sprite ?? Defaults.GetFallback(category);
            if (sprite is not null)
                break;
        }

        return ResolveSprite(category, urls, sprite);
    }

    Sprite? ResolveSprite(FallbackCategory category, IReadOnlyList<string?> triedUrls, Sprite? sprite)
    {
        // A sprite that is no longer alive counts as missing, and ForceNullSprites sends even a
        // good one to the fallback.
        if (sprite is { IsAlive: true } && !Defaults.ForceNullSprites)
            return sprite;
        var tried = string.Join(", ", triedUrls.OfType<string>());
        Debug.LogWarning($"[IconsService] Fallback used for [{category}] — failed to load: {(tried.Length == 0 ? "null" : tried)}");
        return Defaults.GetFallback(category);
    }
}
