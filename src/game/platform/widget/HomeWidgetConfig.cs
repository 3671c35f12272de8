namespace Game.Platform;

/// <summary>How the widget on the phone's home screen looks.</summary>
/// <param name="Images">One after the other; files under "assets".</param>
/// <param name="RotationMinutes">How often the picture changes, by the phone's clock: 60 is at every full hour.</param>
/// <param name="AppGroup">Which an iPhone's widget shares with the app.</param>
/// <param name="BundleIdSuffix">Makes the app's id into that of an iPhone's widget.</param>
public sealed record HomeWidgetConfig(
    IReadOnlyList<string> Images,
    int RotationMinutes,
    string BackgroundTop,
    string BackgroundBottom,
    string Button,
    string Text,
    string AppGroup,
    string BundleIdSuffix)
{
    public string? ImageAt(DateTime now) => Images.Count == 0 ? null : Images[(int)(now.Ticks / TimeSpan.TicksPerMinute / Math.Max(1, RotationMinutes) % Images.Count)];
}
