/*
 * Keys the addresses in AppDeclination.Urls, where ActiveUrl falls back to EditorDev.
 */
namespace FenloLib.Modules.AppDeclination;

/// <summary>The back-end environments.</summary>
public enum BackEndUrls
{
    Dev = 1,
    EditorDev = 2,
    Qa = 3,
    Stage = 4,
    Production = 5,
}
