namespace FenloLib.Modules.AppDeclination;

public static class BackEndUrlsExtensions
{
    /// <summary>The name under which remote configuration keeps the values of an environment; null for one it does not know.</summary>
    public static string? EnvironmentKey(this BackEndUrls environment) => environment switch
    {
        BackEndUrls.Dev => "dev",
        BackEndUrls.EditorDev => "unitydev",
        BackEndUrls.Qa => "qa",
        BackEndUrls.Stage => "stage",
        BackEndUrls.Production => "production",
        _ => null,
    };
}
