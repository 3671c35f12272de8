/*
 * Keeps response bodies in memory by their exact address. Lookup decides whether a body can be
 * served, must be confirmed with its tag, or is missing; GetOrAdd takes in the server's answer
 * afterwards. An answer counts only if the generation handed in with it is still the current one,
 * so what was asked for before Clear is refused after it. Export and Import carry the entries out
 * and in as plain records.
 */
using System.Collections.Concurrent;

namespace Game.Backend;

/// <summary>Answers by address: fresh ones are served from here, older ones once the server has said that they still hold.</summary>
public sealed class RestCache(Func<DateTime> nowUtc) : IRestCache
{
    readonly ConcurrentDictionary<string, Entry> entries = new(StringComparer.Ordinal);
    int generation;

    public int Generation => generation;

    public CacheDecision Lookup(string url)
    {
        if (!entries.TryGetValue(url, out var entry))
            return CacheDecision.Miss;
        if (nowUtc() < entry.ExpiresAt)
            return CacheDecision.Fresh(entry.Body);
        // An expired entry with a tag stays, because a later 304 needs its body. Without a tag the
        // server cannot confirm it, so it is dropped.
        if (!string.IsNullOrEmpty(entry.Tag))
            return CacheDecision.Stale(entry.Tag);

        entries.TryRemove(url, out _);
        return CacheDecision.Miss;
    }

    public bool GetOrAdd(HttpResponse response, int generation, out string? cachedBody)
    {
        cachedBody = null;
        if (response.Url is null || generation != this.generation)
            return false;

        var tag = response.Headers?.GetValueOrDefault("etag");
        var control = CacheControl.Parse(response, nowUtc());
        if (response.StatusCode == 304 && entries.TryGetValue(response.Url, out var old))
        {
            // A 304 brings no body, so the old one is kept and only what the headers state is
            // renewed. Without a max-age the old expiry stays, and an expired entry is asked about
            // again next time.
            entries[response.Url] = new Entry(
                tag ?? old.Tag, old.Body, control.HasMaxAge ? control.ExpiresAt : old.ExpiresAt, control.IsPublic || old.IsPublic);
            cachedBody = old.Body;
            return true;
        }

        // A 304 for an unknown address also ends here, since 304 lies outside 200 to 299.
        if (tag is null || string.IsNullOrEmpty(response.Body) || response.StatusCode is < 200 or > 299)
            return false;

        entries[response.Url] = new Entry(tag, response.Body, control.ExpiresAt, control.IsPublic);
        return true;
    }

    public void Clear()
    {
        // Counting comes first: an answer arriving between the two steps is then already refused.
        // The other way round it could be stored after the clearing and stay.
        Interlocked.Increment(ref generation);
        entries.Clear();
    }

    public IReadOnlyCollection<RestCacheRecord> Export() =>
        [.. entries.Select(pair => new RestCacheRecord(pair.Key, pair.Value.Tag, pair.Value.Body, pair.Value.ExpiresAt, pair.Value.IsPublic))];

    public void Import(IReadOnlyCollection<RestCacheRecord>? records)
    {
        foreach (var record in records ?? [])
        {
            if (!string.IsNullOrEmpty(record.Url) && !string.IsNullOrEmpty(record.Tag))
                entries[record.Url] = new Entry(record.Tag, record.Body, record.ExpiresAt, record.IsPublic);
        }
    }

    readonly record struct Entry(string? Tag, string? Body, DateTime ExpiresAt, bool IsPublic);
}
