namespace Toolkit;

public static class AppVersion
{
    /// <summary>Version and build number, for example "1.4.0.27".</summary>
    public static string Get() => $"{Application.Version}.{BuildVersion.Get()}";
}
