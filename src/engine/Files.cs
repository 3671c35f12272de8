using System.Text;

namespace Engine;

/// <summary>Files that are written whole or not at all, and what becomes of damaged ones.</summary>
public static class Files
{
    const string Damaged = ".damaged";

    public static void WriteWhole(string path, string text, bool ownerOnly = false) =>
        WriteWhole(path, Encoding.UTF8.GetBytes(text), ownerOnly);

    /// <summary>Writes beside the file, then moves over it; with <paramref name="ownerOnly"/> nobody else can read it at any moment.</summary>
    public static void WriteWhole(string path, ReadOnlySpan<byte> data, bool ownerOnly = false)
    {
        var beside = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, Share = FileShare.None };
        if (ownerOnly && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.Delete(beside); // left by a process that died while writing
        try
        {
            using (var stream = new FileStream(beside, options))
            {
                stream.Write(data);
                stream.Flush(flushToDisk: true);
            }
            File.Move(beside, path, overwrite: true);
        }
        catch
        {
            File.Delete(beside); // on a full disk the half would keep the room that the next attempt needs
            throw;
        }
    }

    /// <summary>Makes room for a new file. Whoever has edited the damaged one finds it beside, with his mistake.</summary>
    public static void SetAside(string path, Exception damage)
    {
        EngineLog.Write(LogType.Error, $"{path} could not be read and starts anew; what was in it is kept as {path}{Damaged}. {damage.Message}");
        try
        {
            File.Move(path, path + Damaged, overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Write(LogType.Error, $"{path} stays where it is: {failure.Message}");
        }
    }

    public static bool HasBeenSetAside(string? path) => File.Exists(path + Damaged);
}
