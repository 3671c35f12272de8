/*
 * Checks what the app reads from and keeps in its data folder: the facts about the phone, the id
 * of the installation, secrets and tokens, and besides these the settings built into the app.
 * xUnit makes a new instance of the class for each test, so each starts with a temporary folder
 * that Dispose removes again. The tests edit files in that folder behind the app's back and then
 * ask its static classes what they make of them.
 */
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
        // With the width in dp equal to the width in pixels, a dp is a pixel and the rows can be
        // read as dp. 962 by 601 is a tablet too, because its smaller side is 601.
        PhoneSettings.Change(phone => phone.ScreenWidthInDp = width);
        Assert.Equal(isTablet, Native.IsTablet);
    }

    [Fact]
    public void An_edited_file_counts_at_once_and_a_broken_one_is_set_aside()
    {
        // The folder starts empty, so this first read also has to put phone.json there for the
        // edit below.
        Assert.Equal("Practice Phone", Native.DeviceModel);
        var file = Path.Combine(Application.DataFolder, "phone.json");
        File.WriteAllText(file, File.ReadAllText(file).Replace("Practice Phone", "Other phone"));
        Assert.Equal("Other phone", Native.DeviceModel);

        // A lone brace is not valid JSON, so the default model returns and the broken text moves
        // to a file beside it.
        File.WriteAllText(file, "{");
        Assert.Equal("Practice Phone", Native.DeviceModel);
        Assert.Equal("{", File.ReadAllText(file + ".damaged"));
    }

    /// <summary>The id of an installation used to stand there.</summary>
    [Theory]
    [InlineData("""{ "deviceId": "6f9619ff-8b86-4d01-b42d-00cf4fc964ff", "model": "My phone" }""")]
    [InlineData("""{ "deviceId": "6f9619ff-8b86-4d01-b42d-00cf4fc964ff" "model": "My phone" }""")]
    public void The_phone_stays_the_same_one_for_the_hosted_services_whatever_happens_to_its_settings(string settings)
    {
        // The second row lacks the comma between its properties, so the id has to be rescued from
        // text that no JSON parser accepts.
        File.WriteAllText(Path.Combine(Application.DataFolder, "phone.json"), settings);
        PhoneSettings.Change(phone => phone.Model = "Other phone");
        Assert.Equal(new Guid("6f9619ff-8b86-4d01-b42d-00cf4fc964ff"), Installation.Id);
        Assert.Equal(Installation.Id.ToString(), File.ReadAllText(Path.Combine(Application.DataFolder, "installation-id")));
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
    public void A_session_for_which_the_disk_had_no_room_is_kept_once_there_is_some()
    {
        TokenStorage.SaveRefreshToken("former");
        // A directory where the store wants to write its new file makes the saving fail, as a full
        // disk would.
        var obstacle = Directory.CreateDirectory(Path.Combine(Application.DataFolder, "secure", "secrets.new"));
        Loop.Post(() =>
        {
            TokenStorage.SaveRefreshToken("renewed");
            TokenStorage.SaveAccessToken("outdated");
            TokenStorage.SaveAccessToken("newest");
        });
        Loop.Step();
        obstacle.Delete();
        // The saves are not repeated here: the app itself has to try again once the obstacle is
        // gone.
        Loop.StepUntil(() => SecureStorage.TryGet("refreshToken", out var kept) && kept == "renewed", 60);
        Assert.True(SecureStorage.TryGet("accessToken", out var accessToken) && accessToken == "newest");
        // The token storage is static and would carry its state into the next test.
        TokenStorage.Reset();
    }

    [Fact]
    public void The_settings_that_come_with_the_app_can_be_read()
    {
        Assert.Equal("unitydev", AppDeclinationManager.AppDeclination.ActiveEnvironment.EnvironmentKey());
        Assert.StartsWith("http", AppDeclinationManager.AppDeclination.ActiveUrl);
        Assert.NotEqual(0, AppDeclinationManager.IOS.AppleID);
        // The last part must be a number that does not begin with zero: 1.0.12 passes, 1.0 does
        // not.
        Assert.Matches(@"^[\d.]+\.[1-9]\d*$", AppVersion.Get());
    }
}
