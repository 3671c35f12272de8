using Xunit;

namespace Game.Tests.Platform;

public sealed class PhoneTests : IDisposable
{
    readonly TemporaryData data = new();

    public void Dispose() => data.Dispose();

    [Theory]
    [InlineData(360, 800, false)]
    [InlineData(600, 1200, false)]
    [InlineData(601, 962, true)]
    [InlineData(962, 601, true)]
    public void A_tablet_is_wider_than_600_dp_on_its_smaller_side(int width, int height, bool isTablet)
    {
        Application.ScreenSize = new Vector2(width, height);
        PhoneSettings.Change(phone => phone.ScreenWidthInDp = width);
        Assert.Equal(isTablet, Native.IsTablet);
    }

    [Fact]
    public void An_edited_file_counts_at_once_and_a_broken_one_is_set_aside()
    {
        var id = PhoneSettings.Load().DeviceId;
        var file = Path.Combine(Application.DataFolder, "phone.json");
        File.WriteAllText(file, File.ReadAllText(file).Replace("Practice Phone", "Other phone"));
        Assert.Equal(("Other phone", id), (Native.DeviceModel, PhoneSettings.Load().DeviceId));

        File.WriteAllText(file, "{");
        Assert.Equal("Practice Phone", Native.DeviceModel);
        Assert.Equal("{", File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void Secrets_are_kept_until_they_are_deleted()
    {
        SecureStorage.Save("accessToken", "one");
        Assert.True(SecureStorage.TryGet("accessToken", out var value));
        Assert.Equal("one", value);
        SecureStorage.Delete("accessToken");
        Assert.False(SecureStorage.Exists("accessToken"));
    }

    [Fact]
    public void The_settings_that_come_with_the_app_can_be_read()
    {
        Assert.Equal("unitydev", AppDeclinationManager.AppDeclination.ActiveEnvironment.EnvironmentKey());
        Assert.StartsWith("http", AppDeclinationManager.AppDeclination.ActiveUrl);
        Assert.NotEqual(0, AppDeclinationManager.IOS.AppleID);
        Assert.Matches(@"^[\d.]+\.[1-9]\d*$", AppVersion.Get());
    }
}
