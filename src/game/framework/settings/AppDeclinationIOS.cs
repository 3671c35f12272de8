namespace FenloLib.Modules.AppDeclination;

public sealed record AppDeclinationIOS : AppDeclination
{
    /// <summary>The app's number in the App Store; store pages are opened with it on every platform, so it must not be 0.</summary>
    public required long AppleID { get; init; }
}
