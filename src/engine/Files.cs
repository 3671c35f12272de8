using System.Text;

namespace Engine;

/// <summary>Writing files so that a reader finds the old or the new content, never a part.</summary>
public static class Files
{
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
        using (var stream = new FileStream(beside, options))
        {
            stream.Write(data);
            stream.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }
}
