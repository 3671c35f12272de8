/*
 * Turns a picture with variants into the addresses to load. The mapper makes a postfix of the
 * screen's name, and the first usable asset with that postfix comes before the one marked
 * "default" and the plain IconPath. Resolve gives the best address, GetCandidateUrls the whole
 * order for callers that go on after a failed load, and GetAllUrls the set to preload.
 */
namespace Game.Content;

/// <summary>Which address of a remote picture a screen should show: its own variant, else the common one, else the plain one.</summary>
public interface IAssetUrlResolver
{
    string? Resolve(RemoteImageModel? image, string? businessName);

    /// <summary>The addresses to try, best first.</summary>
    IReadOnlyList<string> GetCandidateUrls(RemoteImageModel? image, string? businessName);

    /// <summary>Every address that some screen could ask for.</summary>
    IReadOnlyList<string> GetAllUrls(RemoteImageModel? image);
}

public sealed class AssetUrlResolver(IAssetKeyPostfixMapper postfixMapper) : IAssetUrlResolver
{
    const string DefaultKeyPostfix = "default";

    public string? Resolve(RemoteImageModel? image, string? businessName) =>
        image is null ? null : FindForPopup(image, businessName) ?? image.FirstUsable(DefaultKeyPostfix) ?? image.IconPath;

    public IReadOnlyList<string> GetCandidateUrls(RemoteImageModel? image, string? businessName) =>
        image is null ? [] : Distinct([FindForPopup(image, businessName), image.FirstUsable(DefaultKeyPostfix), image.IconPath]);

    public IReadOnlyList<string> GetAllUrls(RemoteImageModel? image)
    {
        if (image is null)
            return [];

        // Filtering must come before DistinctBy, or an unusable first asset would hide a usable
        // second one with the same postfix.
        var reachable = image.Assets
            .Where(asset => asset.IsUsableImage && (asset.HasPostfix(DefaultKeyPostfix) || postfixMapper.IsMappedPostfix(asset.KeyPostfix)))
            .DistinctBy(asset => asset.KeyPostfix, StringComparer.OrdinalIgnoreCase)
            .Select(asset => asset.Url);
        // With a usable default variant, Resolve does not get as far as IconPath, so it is not
        // preloaded.
        return Distinct(image.FirstUsable(DefaultKeyPostfix) is null ? reachable.Append(image.IconPath) : reachable);
    }

    string? FindForPopup(RemoteImageModel image, string? businessName) =>
        postfixMapper.TryGetPostfix(businessName, out var postfix) ? image.FirstUsable(postfix) : null;

    static List<string> Distinct(IEnumerable<string?> urls) => [.. urls.OfType<string>().Where(url => url.Length > 0).Distinct()];
}
