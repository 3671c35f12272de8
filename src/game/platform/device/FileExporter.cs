namespace Game.Platform;

/// <summary>Lets the player save a file of the app where he finds it again.</summary>
public static class FileExporter
{
    /// <summary>Answers where the copy went; null when the player did not want it.</summary>
    public static async Task<string?> ExportAsync(string path)
    {
        var folder = PhoneSettings.Load().DownloadFolder;
        var name = Path.GetFileName(path);
        if (await PhoneDialog.AskAsync("Save a file", $"{name}\nwill be saved in {folder}.", "Save", "Cancel") != 0)
            return null;
        Directory.CreateDirectory(folder);
        var copy = Path.Combine(folder, name);
        File.Copy(path, copy, overwrite: true);
        Debug.LogInfo($"[Device] Saved {copy}");
        return copy;
    }
}
