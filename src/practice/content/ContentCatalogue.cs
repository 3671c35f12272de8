using System.Security.Cryptography;
using System.Text;

namespace Practice.Content;

/// <summary>Pictures and texts that the app fetches when they change: the files of one folder, as they are when this server starts.</summary>
public sealed class ContentCatalogue
{
    readonly Dictionary<string, byte[]> files = Directory.GetFiles(Json.DataPath("content"))
        .Order(StringComparer.Ordinal).ToDictionary(file => Path.GetFileName(file), File.ReadAllBytes);

    public ContentCatalogue()
    {
        Files = [.. files.Select(file => new Entry(file.Key, file.Value.Length, HashOf(file.Value), NeedsOf(file.Key)))];
        Version = HashOf(Encoding.UTF8.GetBytes(Json.Write(Files)))[..12];
    }

    public sealed record Entry(string Key, int Size, string Hash, string[] Needs);

    /// <summary>Another one whenever anything is different.</summary>
    public string Version { get; }

    public Entry[] Files { get; }

    public byte[]? Find(string key) => files.GetValueOrDefault(key);

    static string HashOf(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));

    // A text needs the files that it names.
    string[] NeedsOf(string key) => !key.EndsWith(".txt", StringComparison.Ordinal) ? []
        : [.. files.Keys.Where(other => other != key && Encoding.UTF8.GetString(files[key]).Contains(other))];
}
