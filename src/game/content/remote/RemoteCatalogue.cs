namespace Game.Content;

/// <summary>What the server of remote content offers.</summary>
public sealed record RemoteCatalogue(string Version, IReadOnlyList<RemoteFile> Files)
{
    public static readonly RemoteCatalogue Empty = new("", []);

    public RemoteFile? Find(string key) => Files.FirstOrDefault(file => file.Key == key);
}

/// <param name="Hash">SHA-256, in small letters.</param>
/// <param name="Needs">The keys of the files without which this one is of no use.</param>
public sealed record RemoteFile(string Key, long Size, string Hash, IReadOnlyList<string> Needs);
