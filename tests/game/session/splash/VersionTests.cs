using Game.Tests.Backend;
using Xunit;

namespace Game.Tests.Session;

public sealed class VersionTests : IDisposable
{
    readonly TestClient client = new();

    public void Dispose() => client.Dispose();

    /// <summary>
    /// Below the supported version the update is hard, and that version is the one needed, not the
    /// recommended 9. Missing parts count as zero, so 1.5 becomes 1.5.0.0. An empty or unreadable
    /// supported version forces nothing, and a fifth part does not make 1.4.2.317.9 newer.
    /// </summary>
    [Theory]
    [InlineData("1.4.3", "9", VersionState.HardUpdate, "1.4.3.0")]
    [InlineData("1.4.2", "1.5", VersionState.SoftUpdate, "1.5.0.0")]
    [InlineData("", "1.4.2.318", VersionState.SoftUpdate, "1.4.2.318")]
    [InlineData("1.x.9", "1.4.2.317.9", VersionState.UpToDate, null)]
    public void This_version_is_compared_number_by_number(string supported, string recommended, VersionState state, string? needed)
    {
        client.Line.Answers(200, $$"""{ "data": { "appVersion": { "minSupportedVersion": "{{supported}}", "minRecommendedVersion": "{{recommended}}" } } }""");
        var result = TestClient.Run(() => new VersioningService(new PublicResource(client.Factory), () => "1.4.2.317").CheckVersion(default));
        Assert.Equal((state, needed), (result.State, result.NeededVersion?.ToString()));
    }

    /// <summary>
    /// Shown 59 minutes ago with an interval of 60 is too soon, exactly 60 is enough. Minus one
    /// minute puts the last showing into the future, as after a clock set back, and then it shows
    /// again.
    /// </summary>
    [Theory]
    [InlineData(null, "1.5.0.0", 60, true)]
    [InlineData(59, "1.5.0.0", 60, false)]
    [InlineData(60, "1.5.0.0", 60, true)]
    [InlineData(1, "1.4.9.0", 60, true)]
    [InlineData(-1, "1.5.0.0", 60, true)]
    [InlineData(1, "1.5.0.0", 0, true)]
    public void An_invitation_comes_again_after_its_interval_for_another_version_or_when_the_clock_went_back(
        int? shownMinutesAgo, string shownVersion, int interval, bool shows)
    {
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        var storage = new SoftUpdatePromptStorage();
        if (shownMinutesAgo is { } minutes)
            storage.MarkShown(shownVersion, now.AddMinutes(-minutes));
        Assert.Equal(shows, SoftUpdatePromptPolicy.ShouldShow(storage.LastShownUtc, storage.LastShownVersion, "1.5.0.0", TimeSpan.FromMinutes(interval), now));
    }

    [Theory]
    [InlineData("com.example", 1, null)]
    [InlineData("com.example", 0, "file:///etc/passwd")]
    [InlineData("", 0, "no address")]
    public void The_way_to_the_store_never_fails_and_opens_nothing_but_web_pages(string bundleId, long iosId, string? address)
    {
        DeviceApps.OpenInNativeStore(bundleId, iosId, address);
        Assert.Contains(client.Log.Lines, line => line.Message.Contains(address is null ? "no fallback url" : "Refused to open"));
    }
}
