namespace FenloLib.Modules.AppDeclination;

/// <summary>The app's settings on one platform.</summary>
public record AppDeclination
{
    public required string AppName { get; init; }

    public required string BundleId { get; init; }

    /// <summary>The environment that the app talks to.</summary>
    public BackEndUrls ActiveEnvironment { get; init; } = BackEndUrls.EditorDev;

    /// <summary>The address of the back end in each environment, without a trailing slash.</summary>
    public required IReadOnlyDictionary<BackEndUrls, string> Urls { get; init; }

    /// <summary>Opens the video of machines that ask for it; no secret of a player's.</summary>
    public string? VideoAccessToken { get; init; }

    /// <summary>The page that players agree to before their identity is checked: an address, or a path on the back end.</summary>
    public required string DisclosurePage { get; init; }

    public string GoogleWebClientId { get; init; } = "";

    public string ActiveUrl => Urls.GetValueOrDefault(ActiveEnvironment) ?? Urls[BackEndUrls.EditorDev];
}
