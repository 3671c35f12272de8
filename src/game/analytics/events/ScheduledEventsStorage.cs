/*
 * Keeps waiting events as one Base64 text in the preferences. Save writes the whole list through
 * ToBytes, and Load reads it back through ReadParameters. Both must follow the same layout: the
 * number of events; for each its name, ticks and number of parameters; for each parameter a kind
 * code, the key and the value. The kinds table ties each code to a type, a writer and a reader. No
 * version is stored, so a new layout would misread what devices already hold.
 */
namespace Game.Analytics;

/// <summary>An event that waits on the device. Equal only to itself.</summary>
public sealed class ScheduledAnalyticsEvent(string eventName, DateTime createdAtUtc, IReadOnlyList<AnalyticsParam> parameters)
{
    public string EventName { get; } = eventName;

    /// <summary>
    /// Stored but not sent by AnalyticsService; the back end sees the timestamp parameter, which a
    /// late flush leaves as it was.
    /// </summary>
    public DateTime CreatedAtUtc { get; } = createdAtUtc;

    public IReadOnlyList<AnalyticsParam> Parameters { get; } = parameters;
}

/// <summary>Keeps the events that wait as one preference.</summary>
public static class ScheduledEventsStorage
{
    const string ScheduledEventsPrefsKey = "Analytics_ScheduledEvents";

    // The place in the list is the code that is stored.
    static readonly (Type? Type, Action<BinaryWriter, object> Write, Func<BinaryReader, object> Read)[] kinds =
    [
        (null, (_, _) => { }, _ => ""),
        (typeof(string), (writer, value) => writer.Write((string)value), reader => reader.ReadString()),
        (typeof(bool), (writer, value) => writer.Write((bool)value), reader => reader.ReadBoolean()),
        (typeof(byte), (writer, value) => writer.Write((byte)value), reader => reader.ReadByte()),
        (typeof(sbyte), (writer, value) => writer.Write((sbyte)value), reader => reader.ReadSByte()),
        (typeof(short), (writer, value) => writer.Write((short)value), reader => reader.ReadInt16()),
        (typeof(ushort), (writer, value) => writer.Write((ushort)value), reader => reader.ReadUInt16()),
        (typeof(int), (writer, value) => writer.Write((int)value), reader => reader.ReadInt32()),
        (typeof(uint), (writer, value) => writer.Write((uint)value), reader => reader.ReadUInt32()),
        (typeof(long), (writer, value) => writer.Write((long)value), reader => reader.ReadInt64()),
        (typeof(ulong), (writer, value) => writer.Write((ulong)value), reader => reader.ReadUInt64()),
        (typeof(float), (writer, value) => writer.Write((float)value), reader => reader.ReadSingle()),
        (typeof(double), (writer, value) => writer.Write((double)value), reader => reader.ReadDouble()),
        (typeof(decimal), (writer, value) => writer.Write((decimal)value), reader => reader.ReadDecimal()),
        (typeof(DateTime), (writer, value) => writer.Write(((DateTime)value).Ticks), reader => new DateTime(reader.ReadInt64(), DateTimeKind.Utc)),
        (typeof(char), (writer, value) => writer.Write((char)value), reader => reader.ReadChar()),
        (typeof(object), (writer, value) => writer.Write(value.ToString() ?? ""), reader => reader.ReadString()),
    ];

    /// <summary>
    /// Gives an empty list both when nothing is stored and when the text can't be read.
    /// </summary>
    public static IReadOnlyList<ScheduledAnalyticsEvent> Load()
    {
        var text = Preferences.GetString(ScheduledEventsPrefsKey);
        if (string.IsNullOrWhiteSpace(text))
            return [];
        try
        {
            using var reader = new BinaryReader(new MemoryStream(Convert.FromBase64String(text)));
            // The events are read as a whole: if the data ends too early, a read throws and none
            // of them is returned.
            var events = new ScheduledAnalyticsEvent[reader.ReadInt32()];
            for (var i = 0; i < events.Length; i++)
                events[i] = new(reader.ReadString(), new DateTime(reader.ReadInt64(), DateTimeKind.Utc), ReadParameters(reader));
            return events;
        }
        catch (Exception failure)
        {
            Debug.LogError("[ScheduledEventsStorage] Failed to load scheduled events: " + failure);
            // Deleted so that the same unreadable text doesn't fail again at the next start.
            Preferences.Delete(ScheduledEventsPrefsKey);
            return [];
        }
    }

    /// <summary>When it fails, what was saved last stays.</summary>
    public static void Save(IReadOnlyList<ScheduledAnalyticsEvent> events)
    {
        try
        {
            // The bytes are complete before Set is called, so an event that can't be written
            // leaves the stored text untouched.
            Preferences.Set(ScheduledEventsPrefsKey, Convert.ToBase64String(ToBytes(events)));
            Preferences.Save();
        }
        catch (Exception failure)
        {
            Debug.LogError("[ScheduledEventsStorage] Failed to save scheduled events: " + failure);
        }
    }

    static byte[] ToBytes(IReadOnlyList<ScheduledAnalyticsEvent> events)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(events.Count);
        foreach (var scheduled in events)
        {
            writer.Write(scheduled.EventName);
            // Ticks don't tell the kind of time, and Load marks them as UTC, so the time has to be
            // UTC already.
            writer.Write(scheduled.CreatedAtUtc.Ticks);
            writer.Write(scheduled.Parameters.Count);
            foreach (var (key, value) in scheduled.Parameters)
            {
                // The first match wins, so object must stay last: it takes what no other kind does
                // and stores its text. An int finds code 7 and is written as that byte, the key
                // and four bytes; an enum ends at 16 and comes back as a string. Reordering the
                // table, or inserting a kind, changes the meaning of codes already stored.
                var code = Array.FindIndex(kinds, kind => kind.Type?.IsInstanceOfType(value) == true);
                writer.Write((byte)code);
                writer.Write(key);
                kinds[code].Write(writer, value);
            }
        }

        return bytes.ToArray();
    }

    static List<AnalyticsParam> ReadParameters(BinaryReader reader)
    {
        var parameters = new List<AnalyticsParam>();
        // Reads exactly as many parameters as were counted, since the next event begins right
        // after them.
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            // A code that nobody knows has neither key nor value.
            if (reader.ReadByte() is var code && code > 0 && code < kinds.Length)
                parameters.Add(new(reader.ReadString(), kinds[code].Read(reader)));
        }

        return parameters;
    }
}
