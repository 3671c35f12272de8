/*
 * Writes the entries chosen by SelectPersistable as a binary snapshot: the count, then address,
 * tag, body and expiry ticks of each record. Restore reads the same fields in the same order, so
 * the two methods must change together. The memento only carries the bytes between the originator
 * and whoever stores them.
 */
namespace Game.Backend;

public interface IRestCacheMemento
{
    byte[] GetState();
}

public sealed class RestCacheMemento(byte[]? state) : IRestCacheMemento
{
    /// <summary>
    /// Null becomes an empty array, which Restore takes as nothing to do.
    /// </summary>
    readonly byte[] state = state ?? [];

    public byte[] GetState() => state;
}

/// <summary>Turns the public part of the cache into bytes and back.</summary>
public sealed class RestCacheOriginator(IRestCache cache)
{
    const int MaxPersistedEntries = 128;
    const int MaxPersistedBodyLength = 128 * 1024;
    const int MaxSnapshotBytes = 512 * 1024;
    const int RecordOverhead = 16;

    public IRestCacheMemento CreateMemento()
    {
        var records = SelectPersistable();
        using var buffer = new MemoryStream();
        using var writer = new BinaryWriter(buffer);
        writer.Write(records.Count);
        foreach (var record in records)
        {
            writer.Write(record.Url!);
            writer.Write(record.Tag!);
            writer.Write(record.Body ?? "");
            // Ticks do not tell the kind of time; Restore marks them as UTC again.
            writer.Write(record.ExpiresAt.Ticks);
        }

        writer.Flush();
        return new RestCacheMemento(buffer.ToArray());
    }

    public void Restore(IRestCacheMemento? memento)
    {
        if (memento?.GetState() is not { Length: > 0 } state)
            return;

        using var reader = new BinaryReader(new MemoryStream(state));
        var count = reader.ReadInt32();
        // A negative count would skip the loop and pass for an empty snapshot. Throwing lets the
        // caretaker discard it.
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        var records = new List<RestCacheRecord>();
        for (var i = 0; i < count; i++)
        {
            records.Add(new RestCacheRecord(
                reader.ReadString(), reader.ReadString(), reader.ReadString(), new DateTime(reader.ReadInt64(), DateTimeKind.Utc), IsPublic: true));
        }

        // The import waits until all records are read, so a snapshot that breaks off throws before
        // the cache is touched.
        cache.Import(records);
    }

    /// <summary>Only what is the same for every player may outlive the session, and only as much as one preference can hold.</summary>
    public List<RestCacheRecord> SelectPersistable()
    {
        var selected = new List<RestCacheRecord>();
        var total = 0;
        foreach (var record in cache.Export())
        {
            if (string.IsNullOrEmpty(record.Url) || !record.IsPublic || string.IsNullOrEmpty(record.Tag))
                continue;
            // One body that is too long is only skipped, and smaller ones after it still get their
            // turn. A null body passes this test.
            if (record.Body?.Length > MaxPersistedBodyLength)
                continue;

            // The sum is an estimate in characters: an address of 40, a tag of 20 and a body of
            // 1000 count as 1076. The first record that would pass the limit ends the selection.
            total += (record.Body?.Length ?? 0) + record.Url.Length + record.Tag.Length + RecordOverhead;
            if (total > MaxSnapshotBytes)
                break;
            selected.Add(record);
            if (selected.Count == MaxPersistedEntries)
                break;
        }

        return selected;
    }
}
