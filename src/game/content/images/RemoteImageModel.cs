namespace Game.Content;

public sealed class AssetDto
{
    public string? Key { get; init; }

    public string? Id { get; init; }

    public string? Url { get; init; }

    public string? MimeType { get; init; }
}

/// <summary>One variant of a remote picture. The end of its key names the screen that it is meant for.</summary>
public sealed class AssetModel
{
    const char KeySeparator = '_';
    const string ImageMimeTypePrefix = "image/";

    public AssetModel(AssetDto dto)
    {
        Key = dto.Key;
        Id = dto.Id;
        Url = dto.Url;
        MimeType = dto.MimeType;
        var postfix = Key?[(Key.LastIndexOf(KeySeparator) + 1)..];
        KeyPostfix = string.IsNullOrEmpty(postfix) ? null : postfix;
    }

    public string? Key { get; }
    public string? Id { get; }
    public string? Url { get; }
    public string? MimeType { get; }
    public string? KeyPostfix { get; }

    public bool IsUsableImage => !string.IsNullOrEmpty(Url)
        && (string.IsNullOrEmpty(MimeType) || MimeType.StartsWith(ImageMimeTypePrefix, StringComparison.OrdinalIgnoreCase));

    public bool ContentEquals(AssetModel? other) =>
        other is not null && (Key, Id, Url, MimeType) == (other.Key, other.Id, other.Url, other.MimeType);

    public bool HasPostfix(string? postfix) => string.Equals(KeyPostfix, postfix, StringComparison.OrdinalIgnoreCase);
}

/// <summary>A picture that the back end names: a plain address, and variants for single screens.</summary>
public sealed class RemoteImageModel(string? iconPath, IEnumerable<AssetDto?>? assets = null)
{
    public string? IconPath { get; } = iconPath;

    public IReadOnlyList<AssetModel> Assets { get; } = [.. (assets ?? []).OfType<AssetDto>().Select(dto => new AssetModel(dto))];

    /// <summary>The same variants, and the same choice among them for every screen.</summary>
    public bool ContentEquals(RemoteImageModel? other)
    {
        if (other is null || IconPath != other.IconPath || Assets.Count != other.Assets.Count)
            return false;

        var unpaired = other.Assets.ToList();
        return Assets.All(asset => unpaired.FindIndex(asset.ContentEquals) is >= 0 and var found && Remove(found))
            && Assets.All(asset => FirstUsable(asset.KeyPostfix) == other.FirstUsable(asset.KeyPostfix));

        bool Remove(int index)
        {
            unpaired.RemoveAt(index);
            return true;
        }
    }

    /// <summary>The address of the first usable variant with this postfix.</summary>
    public string? FirstUsable(string? postfix) => Assets.FirstOrDefault(asset => asset.IsUsableImage && asset.HasPostfix(postfix))?.Url;
}
