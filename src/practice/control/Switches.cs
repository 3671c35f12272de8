/*
 * Holds one immutable set of switch values, which SwitchBoard replaces as a whole on each change.
 * SwitchBoard.Change serializes a new instance to learn the known names and the defaults, so an
 * initial value here is also what null brings back.
 */
using System.Text.Json;

namespace Practice.Control;

/// <summary>What a tester can change while the server runs. The values here are the defaults.</summary>
public sealed record Switches
{
    /// <summary>
    /// Null means no maintenance; otherwise SwitchBoard fills in a missing end time when the value
    /// is applied.
    /// </summary>
    public Maintenance? Maintenance { get; init; }
    public string MinSupportedVersion { get; init; } = "0.0.0.0";
    public string MinRecommendedVersion { get; init; } = "0.0.0.0";
    public int SoftUpdateIntervalMinutes { get; init; } = 1440;
    public int AccessTokenSeconds { get; init; } = 900;
    /// <summary>
    /// 2,592,000 seconds are 30 days.
    /// </summary>
    public int RefreshTokenSeconds { get; init; } = 2_592_000;
    public int LatencyMs { get; init; }
    public int CacheSeconds { get; init; }
    public int ClockOffsetSeconds { get; init; }
    /// <summary>
    /// Null leaves the Age header out of the time answers.
    /// </summary>
    public int? ClockAgeSeconds { get; init; }

    /// <summary>
    /// Kept as raw JSON, so a value of another shape than text also gets through deserialization.
    /// </summary>
    public JsonElement Location { get; init; } = JsonSerializer.SerializeToElement("ok");
    public JsonElement Identity { get; init; } = JsonSerializer.SerializeToElement("completed");
    public string PhotoVerdict { get; init; } = "completed";
    public double PhotoVerdictSeconds { get; init; } = 3;
    public string Payment { get; init; } = "ask";
    public string Receipt { get; init; } = "done";
    public int Opponents { get; init; } = 2;
    public double[] JoinSeconds { get; init; } = [1, 4];
    public JsonElement GrabSuccess { get; init; } = JsonSerializer.SerializeToElement("physics");
    public int Machines { get; init; } = 3;
    public string Transport { get; init; } = "webrtc";
    public bool Rtsp { get; init; }
    public double PacketLoss { get; init; }
    public bool DistantLine { get; init; }
    public bool Timecode { get; init; }
    public bool ManyOffers { get; init; }
    public bool WheelGame { get; init; }
    /// <summary>
    /// Laid over the values of config.json by key; for a key in both, this one wins.
    /// </summary>
    public Dictionary<string, JsonElement> Config { get; init; } = [];
    /// <summary>
    /// Each fault counts its own strikes, so SwitchBoard carries these same objects over when a
    /// change does not name them.
    /// </summary>
    public Fault[] Faults { get; init; } = [];
}
