using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game.Platform;

/// <summary>What the simulated phone is and what its owner has answered, kept in a file that a tester can edit at any time.</summary>
public sealed class PhoneSettings
{
    static readonly JsonSerializerOptions Readable = new(JsonSerializerOptions.Web)
    {
        WriteIndented = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter() },
    };

    static readonly Lock Gate = new();

    static (string Path, DateTime Written, PhoneSettings Settings)? last;

    /// <summary>All zero when the owner does not want to be followed.</summary>
    public Guid AdvertisingId { get; set; } = Guid.NewGuid();

    public string Model { get; set; } = "Practice Phone";

    public string OsVersion { get; set; } = "Android 14";

    public int SdkLevel { get; set; } = 34;

    public float ScreenWidthInDp { get; set; } = 360;

    public bool HasVibrator { get; set; } = true;

    public bool HasFingerprintSensor { get; set; } = true;

    /// <summary>The phone knows where it is; whether an app may know it too is another question.</summary>
    public bool IsLocationOn { get; set; } = true;

    /// <summary>How many fingers the sensor knows. What was stored behind it is lost when their number changes.</summary>
    public int EnrolledFingers { get; set; } = 1;

    /// <summary>After too many wrong fingers.</summary>
    public DateTimeOffset? SensorLockedUntil { get; set; }

    /// <summary>Covers the lower part of the window while somebody types, as on a phone.</summary>
    public bool HasOnScreenKeyboard { get; set; }

    /// <summary>Where saved files go.</summary>
    public string DownloadFolder { get; set; } = System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "Downloads");

    /// <summary>The owner's answers, by the permission's full name.</summary>
    public Dictionary<string, RuntimePermission.Status> Permissions { get; set; } = [];

    /// <summary>What the app's widget on the home screen says; null before the app has told it.</summary>
    public HomeWidgetTexts? WidgetTexts { get; set; }

    /// <summary>In milliseconds since 1970, as the app has told the widget.</summary>
    public long? WidgetLastPlayedAt { get; set; }

    static string Path => System.IO.Path.Combine(Application.DataFolder, "phone.json");

    /// <summary>An answer that was edited in the file counts at once.</summary>
    public static PhoneSettings Load()
    {
        lock (Gate)
        {
            var written = File.GetLastWriteTimeUtc(Path);
            if (last is { } known && known.Path == Path && known.Written == written)
                return known.Settings;
            var settings = Read();
            last = (Path, File.GetLastWriteTimeUtc(Path), settings);
            return settings;
        }
    }

    static PhoneSettings Read()
    {
        // It once stood in this file, and what is saved now has no place for it.
        _ = Installation.Id;
        if (File.Exists(Path))
        {
            try
            {
                if (JsonSerializer.Deserialize<PhoneSettings>(File.ReadAllBytes(Path), Readable) is { } settings)
                    return settings;
            }
            catch (Exception mistake) when (mistake is JsonException or IOException or UnauthorizedAccessException)
            {
                Files.SetAside(Path, mistake);
            }
        }

        var fresh = new PhoneSettings();
        fresh.Save();
        return fresh;
    }

    /// <summary>Changes the settings as they are now on disk.</summary>
    public static void Change(Action<PhoneSettings> change)
    {
        lock (Gate)
        {
            var settings = Load();
            change(settings);
            settings.Save();
        }
    }

    void Save()
    {
        try
        {
            Files.WriteWhole(Path, JsonSerializer.Serialize(this, Readable));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // They hold until the app ends.
            EngineLog.Write(LogType.Error, $"The phone's settings could not be written: {failure.Message}");
        }
    }
}
