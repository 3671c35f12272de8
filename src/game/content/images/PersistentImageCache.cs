/*
 * Keeps sprites by address in memory, each with its encoded file, and carries them to the next run
 * in one cache file. The constructor loads that file and starts decoding entry by entry, while
 * Find decodes on the spot what has not had its turn. SaveCache writes the entries back when the
 * application quits. After Mark, each record holds address length, address, UTC ticks, file length
 * and file, and LoadCache must read them in the order in which SaveCache writes them. The
 * dictionary has no lock, so calls must not overlap.
 */
using System.Text;

namespace Game.Content;

public interface IImageCache
{
    Sprite? Find(string? url);

    /// <summary>Keeps a picture with the file from which it was made.</summary>
    void Store(string url, Sprite sprite, byte[] file);
}

/// <summary>Every remote picture of this run and those of the last days, so that the next start shows them at once.</summary>
public sealed class PersistentImageCache : IImageCache, IDisposable
{
    const string CACHE_FILE_NAME = "web_image_cache.bin";
    const int MAX_CACHE_DATA_STORE_DAYS = 4;
    /// <summary>
    /// Counted in UTF-8 bytes, not characters. Saving and loading share the limit, since one longer
    /// address in the file would make LoadCache reject it.
    /// </summary>
    const int LongestText = 8192;

    // First in the file: a cache of another make is no picture cache.
    static readonly byte[] Mark = "JIMG1"u8.ToArray();

    readonly Dictionary<string, PersistentImageData> cachedSprites = [];
    readonly TimeProvider clock;

    public PersistentImageCache(TimeProvider clock)
    {
        this.clock = clock;
        Application.Quitting += SaveCache;
        LoadCache();
        DecodeAsync().Forget();
    }

    static string CacheFilePath => Path.Combine(Application.DataFolder, CACHE_FILE_NAME);

    public Sprite? Find(string? url)
    {
        if (string.IsNullOrEmpty(url) || !cachedSprites.TryGetValue(url, out var entry))
            return null;

        entry.Sprite ??= ToSprite(Texture.Decode(entry.File));
        if (entry.Sprite is not { IsAlive: true })
        {
            // Bytes that give no live sprite are dropped, so that WebImagesService downloads the
            // address anew.
            cachedSprites.Remove(url);
            return null;
        }

        // Loading and background decoding leave this time alone, so a picture that nobody asks for
        // ages out of the file.
        entry.LastAccessed = clock.GetUtcNow();
        return entry.Sprite;
    }

    public void Store(string url, Sprite sprite, byte[] file) =>
        cachedSprites[url] = new PersistentImageData(file) { Sprite = sprite, LastAccessed = clock.GetUtcNow() };

    /// <summary>
    /// Saves nothing. It only leaves the static event, which would otherwise keep this cache alive.
    /// </summary>
    public void Dispose() => Application.Quitting -= SaveCache;

    static Sprite? ToSprite(Texture? texture) => texture is null ? null : new Sprite(texture);

    // The start does not wait for the pictures; whoever asks for one before its turn decodes it at once.
    async Task DecodeAsync()
    {
        // The loop walks over a copy, because a Store during an await would otherwise break the
        // enumeration.
        foreach (var entry in cachedSprites.Values.ToList())
        {
            if (!Application.IsRunning)
                return;
            if (entry.Sprite is not null)
                continue;
            var texture = await Task.Run(() => Texture.Decode(entry.File));
            // Find may have decoded the same entry during the await. Its sprite may already be on
            // a screen, so the second texture is released instead.
            if (entry.Sprite is null)
                entry.Sprite = ToSprite(texture);
            else
                texture?.Dispose();
        }
    }

    void LoadCache()
    {
        if (!File.Exists(CacheFilePath))
            return;
        try
        {
            using var reader = new BinaryReader(File.OpenRead(CacheFilePath), Encoding.UTF8);
            if (!ReadBytes(reader, Mark.Length).SequenceEqual(Mark))
                throw new InvalidDataException("The file is of another kind.");
            while (reader.BaseStream.Position < reader.BaseStream.Length)
            {
                var url = Encoding.UTF8.GetString(ReadBlock(reader, LongestText));
                var lastAccessed = new DateTimeOffset(reader.ReadInt64(), TimeSpan.Zero);
                cachedSprites[url] = new PersistentImageData(ReadBlock(reader, int.MaxValue)) { LastAccessed = lastAccessed };
            }
        }
        catch (Exception failure)
        {
            Debug.LogWarning("Failed to load cache: " + failure.Message);
            // The reader is closed by now, as its using ended with the try block. Entries read
            // before the fault stay in memory and go into the next save.
            File.Delete(CacheFilePath);
        }
    }

    void SaveCache()
    {
        try
        {
            using var buffer = new MemoryStream();
            using var writer = new BinaryWriter(buffer);
            writer.Write(Mark);
            var oldest = clock.GetUtcNow().AddDays(-MAX_CACHE_DATA_STORE_DAYS);
            foreach (var (url, entry) in cachedSprites)
            {
                var name = Encoding.UTF8.GetBytes(url);
                // An entry last used five days ago is left out, one used three days ago is kept.
                if (entry.LastAccessed < oldest || name.Length > LongestText)
                    continue;
                writer.Write(name.Length);
                writer.Write(name);
                writer.Write(entry.LastAccessed.UtcTicks);
                writer.Write(entry.File.Length);
                writer.Write(entry.File);
            }

            writer.Flush();
            // GetBuffer returns the whole capacity of the stream, so the slice keeps unused bytes
            // at its end out of the file.
            Files.WriteWhole(CacheFilePath, buffer.GetBuffer().AsSpan(0, (int)buffer.Length));
        }
        catch (Exception failure)
        {
            Debug.LogWarning("Failed to save image cache: " + failure.Message);
        }
    }

    static byte[] ReadBlock(BinaryReader reader, int longest)
    {
        var length = reader.ReadInt32();
        // Catches damaged records early: an address length of 9000 is over LongestText and ends
        // the loading.
        if (length < 0 || length > longest)
            throw new InvalidDataException("A length in the file makes no sense.");
        return ReadBytes(reader, length);
    }

    static byte[] ReadBytes(BinaryReader reader, int length)
    {
        // A damaged length must not make us ask for memory that the file cannot fill.
        if (length > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new EndOfStreamException("The file is cut short.");
        return reader.ReadBytes(length);
    }

    sealed class PersistentImageData(byte[] file)
    {
        public byte[] File { get; } = file;
        public Sprite? Sprite { get; set; }
        public DateTimeOffset LastAccessed { get; set; }
    }
}
