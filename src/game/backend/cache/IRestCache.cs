namespace Game.Backend;

/// <summary>What to do about a GET: send it, send it with the tag of the stored answer, or answer it from here.</summary>
public readonly record struct CacheDecision(bool Revalidate, bool ServeBody, string? Body, string? Tag)
{
    public static readonly CacheDecision Miss = default;

    public static CacheDecision Fresh(string? body) => new(false, true, body, null);

    public static CacheDecision Stale(string tag) => new(true, false, null, tag);
}

public readonly record struct RestCacheRecord(string? Url, string? Tag, string? Body, DateTime ExpiresAt, bool IsPublic);

public interface IRestCache
{
    /// <summary>Goes up when the cache is emptied: an answer asked for before that belongs to nobody any more.</summary>
    int Generation { get; }

    CacheDecision Lookup(string url);

    /// <param name="generation">The generation in which the request was sent.</param>
    /// <param name="cachedBody">The stored body, when the server says that it still holds.</param>
    bool GetOrAdd(HttpResponse response, int generation, out string? cachedBody);

    void Clear();

    IReadOnlyCollection<RestCacheRecord> Export();

    void Import(IReadOnlyCollection<RestCacheRecord>? records);
}
