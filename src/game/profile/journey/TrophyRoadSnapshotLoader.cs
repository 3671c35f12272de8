/*
 * Stores one JSON snapshot per player in the preferences: his level progress and the tiers as last
 * seen. TrophyRoadController loads the old one before it saves the new, and compares the two to
 * decide where the bar starts.
 */
using Newtonsoft.Json;

namespace Game.Profile;

/// <summary>The road as a player has seen it last.</summary>
public sealed record TrophyRoadLocalSnapshot(
    [property: JsonProperty("LevelProgress")] LevelProgress? LevelProgress,
    [property: JsonProperty("Tiers")] IReadOnlyList<TrophyRoadTierModel>? Tiers);

public readonly record struct LevelProgress(int CurrentLevel, int CurrentXp, int XpToNextLevel)
{
    public LevelProgress(PlayerLevelModel level)
        : this(level.CurrentLevel, level.CurrentXp, level.XpToNextLevel)
    {
    }
}

/// <summary>Keeps on the device what each player has seen of the road.</summary>
public static class TrophyRoadSnapshotLoader
{
    /// <summary>
    /// Starts every key, so a changed prefix leaves stored snapshots unfound and the road is shown
    /// without a run the next time.
    /// </summary>
    const string LocalSnapshotStorageKeyPrefix = "trophy-road-user-snapshot-v1-";

    public static TrophyRoadLocalSnapshot? TryLoad(string? playerId)
    {
        var text = Preferences.GetString(KeyOf(playerId));
        try
        {
            // Empty text or a snapshot that lacks either part gives null and stays stored; only
            // text that fails to parse is deleted, below.
            return text.Length > 0 && Json.Read<TrophyRoadLocalSnapshot>(text) is { LevelProgress: not null, Tiers: not null } snapshot ? snapshot : null;
        }
        catch (JsonException failure)
        {
            Debug.LogWarning($"TrophyRoad: failed to parse local snapshot for '{KeyOf(playerId)}'. Clearing corrupted cache. {failure.Message}");
            Clear(playerId);
            return null;
        }
    }

    public static void Save(string? playerId, TrophyRoadLocalSnapshot snapshot)
    {
        Preferences.Set(KeyOf(playerId), Json.Write(snapshot));
        Preferences.Save();
    }

    public static void Clear(string? playerId)
    {
        Preferences.Delete(KeyOf(playerId));
        Preferences.Save();
    }

    /// <summary>
    /// A null id adds nothing, so null and empty ids share one entry.
    /// </summary>
    static string KeyOf(string? playerId) => LocalSnapshotStorageKeyPrefix + playerId;
}
