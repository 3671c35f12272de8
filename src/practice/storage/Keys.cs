using System.Security.Cryptography;
using System.Text.Json;

namespace Practice.Storage;

/// <summary>The secrets of this server, one for each purpose, drawn when first needed and readable by this user alone.</summary>
public sealed class Keys
{
    readonly string file;
    readonly Lock gate = new();
    readonly Dictionary<string, string> keys;

    public Keys(string file)
    {
        this.file = file;
        try
        {
            keys = File.Exists(file) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(file)) : [];
        }
        catch (JsonException)
        {
            // Everybody signs in anew.
            keys = [];
        }
    }

    /// <summary>What a player of live video has to show: 32 letters and digits.</summary>
    public string Video => Get("video");

    public byte[] Signing(string purpose) => Convert.FromHexString(Get(purpose));

    string Get(string purpose)
    {
        lock (gate)
        {
            if (!keys.TryGetValue(purpose, out var key))
            {
                keys[purpose] = key = RandomNumberGenerator.GetHexString(purpose == "video" ? 32 : 64, lowercase: true);
                Save();
            }

            return key;
        }
    }

    void Save()
    {
        var fresh = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using (var writer = new StreamWriter(fresh, options))
        {
            writer.Write(Json.Write(keys));
        }

        File.Move(fresh, file, overwrite: true);
    }
}
