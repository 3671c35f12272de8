using System.Text.RegularExpressions;

namespace Game.Platform;

/// <summary>
/// Names this installation to the hosted services. A guest has no other key to what he owns, so it has a file of its own,
/// which nobody has a reason to edit.
/// </summary>
public static partial class Installation
{
    static readonly Lock Gate = new();

    static (string File, Guid Id)? known;

    public static Guid Id
    {
        get
        {
            lock (Gate)
            {
                var file = Path.Combine(Application.DataFolder, "installation-id");
                if (known?.File != file)
                    known = (file, Find(file));
                return known.Value.Id;
            }
        }
    }

    // It used to stand among the phone's settings, and is found there also when they are damaged.
    [GeneratedRegex(@"(?<=deviceId\W+)[0-9a-f-]{36}", RegexOptions.IgnoreCase)]
    private static partial Regex FormerPlace { get; }

    static Guid Find(string file)
    {
        if (Guid.TryParse(Read(file), out var id))
            return id;
        if (!Guid.TryParse(FormerPlace.Match(Read(Path.Combine(Application.DataFolder, "phone.json"))).Value, out id))
            id = Guid.NewGuid();
        try
        {
            Files.WriteWhole(file, id.ToString());
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Write(LogType.Error, $"The installation's id could not be written and holds until the app ends: {failure.Message}");
        }

        return id;
    }

    static string Read(string file)
    {
        try
        {
            return File.ReadAllText(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
