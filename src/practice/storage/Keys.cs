using System.Security.Cryptography;

namespace Practice.Storage;

/// <summary>The secrets of this server, one for each purpose, drawn when first needed and readable by this user alone.</summary>
public sealed class Keys
{
    readonly string _file;
    readonly Lock _lock = new();
    readonly Dictionary<string, string> _keys;

    public Keys(string file)
    {
        _file = file;
        _keys = File.Exists(file) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(file)) : [];
    }

    /// <summary>What a player of live video has to show: 32 letters and digits.</summary>
    public string Video => Get("video");

    public byte[] Signing(string purpose) => Convert.FromHexString(Get(purpose));

    string Get(string purpose)
    {
        lock (_lock)
        {
            if (!_keys.TryGetValue(purpose, out var key))
            {
                _keys[purpose] = key = RandomNumberGenerator.GetHexString(purpose == "video" ? 32 : 64, lowercase: true);
                Save();
            }

            return key;
        }
    }

    void Save()
    {
        var fresh = _file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using (var writer = new StreamWriter(fresh, options))
        {
            writer.Write(Json.Write(_keys));
        }

        File.Move(fresh, _file, overwrite: true);
    }
}
