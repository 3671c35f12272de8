/*
 * Drives the settings panel in the running test app and checks what the player sees and what
 * reaches the back end. The constructor starts the hosted services, finds the panel and records
 * info messages, log-outs and opened pages in one list. A test prepares the phone or back end,
 * calls Open, then acts through TapLine and Answer, while Run lets app time pass. Dispose resets
 * the static state that the tests share.
 */
using System.Net;
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Profile;

public sealed class SettingsTests : AppTest
{
    const string Notifications = "android.permission.POST_NOTIFICATIONS";

    readonly TemporaryData data = new();
    readonly SettingsPanel panel;
    /// <summary>
    /// Three kinds of message land in one list, so Assert.Single on it proves that the expected
    /// outcome came and that none of the others came with it.
    /// </summary>
    readonly List<string> happened = [];

    public SettingsTests()
    {
        HostedServicesCore.Instance.InitializeAsync().Forget();
        Run(0.2f);
        panel = Scene.FindFirst<SettingsPanel>()!;
        Mediator.Subscribe<ShowInfoExternal>(message => happened.Add(message.Info));
        Mediator.Subscribe<OpenLogOut>(message => happened.Add($"{message.Reason}"));
        Mediator.Subscribe<OpenWebViewPanel>(message => happened.Add(message.Url));
    }

    public override void Dispose()
    {
        // One test switches to French, and the chosen locale sits in a shared instance, so the
        // first available one is set again.
        StringDatabase.Instance.SelectedLocale = StringDatabase.Instance.AvailableLocales[0];
        base.Dispose();
        PhoneDialog.Reset();
        HostedServicesCore.Reset();
        TokenStorage.Reset();
        LogoutGate.Reset();
        data.Dispose();
    }

    [Fact]
    public void Notifications_allowed_on_the_phones_own_page_are_on_without_another_tap()
    {
        // After a permanent denial the tap leads to a question that offers the phone's settings
        // page. The switch must stay off after that answer and turn on once the permission is
        // changed there and the player is back.
        PhoneSettings.Change(phone => phone.Permissions[Notifications] = RuntimePermission.Status.DeniedPermanently);
        Open();
        var notifications = Switch(LocKeys.Settings.Notifications);
        TapLine(LocKeys.Settings.Notifications);
        Run(0.6f);
        Answer(LocKeys.Shared.OpenSettings);
        Assert.False(notifications.IsOn);
        PracticePhone.Tap("Notifications: not allowed");
        PracticePhone.Tap("Back");
        Run(0.1f);
        Assert.True(notifications.IsOn && notifications.IsUsable);
    }

    [Fact]
    public void The_settings_begin_with_their_first_line_wherever_they_were_left()
    {
        Open();
        var scroll = panel.Object.InChildren<ScrollView>()!;
        // Position.Y is 1 at the first line and 0 at the far end, so the panel is closed while
        // scrolled down.
        scroll.Position = Vector2.Zero;
        panel.Close();
        Run(1);
        Open();
        Assert.Equal(1, scroll.Position.Y, 0.01f);
    }

    [Fact]
    public void Guests_do_not_see_quick_sign_in_until_they_link_an_account()
    {
        LastSignInStorage.SaveSignIn(LogInType.Google, "u1");
        App.BackEnd.Player(providers: "guest");
        App.RefreshPlayer();
        Open();
        Assert.Null(Line(LocKeys.Settings.QuickLogin));
        App.BackEnd.Player(providers: "google");
        App.RefreshPlayer();
        Run(0.1f);
        Assert.NotNull(Line(LocKeys.Settings.QuickLogin));
    }

    [Theory]
    [InlineData("answers", "UserRequest")]
    [InlineData("knows him no more", "UserRequest")]
    [InlineData("refuses", "error_bad_request")]
    [InlineData("hangs", "error_request_timeout")]
    public void An_account_is_deleted_once_or_the_player_reads_why_not(string how, string outcome)
    {
        const string Delete = "DELETE /api/profile";
        TokenStorage.SaveAccessToken("a");
        TokenStorage.SaveRefreshToken("r");
        if (how == "answers")
        {
            App.BackEnd.Answers(Delete, new { status = "ok" });
        }
        else if (how == "knows him no more")
        {
            // The answer to the first try was lost.
            App.BackEnd.Fails(Delete, HttpStatusCode.Unauthorized);
            // The refresh that can follow an Unauthorized answer is refused as well. The outcome
            // must still be the same log-out as after a successful deletion.
            App.BackEnd.Fails("POST /api/auth/refresh", HttpStatusCode.Unauthorized);
        }
        else if (how == "refuses")
        {
            App.BackEnd.Refuses(Delete, ApplicationErrorType.BadRequest);
        }
        else
        {
            App.BackEnd.Hangs(Delete);
        }

        Open();
        panel.Object.InChildren<ScrollView>()!.Position = Vector2.Zero;
        Run(0.1f);
        // Two taps with no time between them must still send a single DELETE.
        TapLine(LocKeys.Settings.DeleteAccount);
        TapLine(LocKeys.Settings.DeleteAccount);
        Run(0.6f);
        Answer("YES");
        // Long enough for the hanging call to run into its timeout and show its message.
        Run(21);
        Assert.Single(App.BackEnd.Sent, sent => sent.Call == Delete);
        // Outcomes that start with error_ are localization keys and are compared as translated
        // text. UserRequest is the log-out reason as the subscription wrote it down.
        Assert.Equal(outcome.StartsWith("error_", StringComparison.Ordinal) ? LocalizationService.Get(outcome) : outcome, Assert.Single(happened));
    }

    [Fact]
    public void The_language_changes_at_once_and_has_one_tick()
    {
        Open();
        TapLine(LocKeys.Settings.Language);
        Run(0.6f);
        var list = Scene.FindFirst<LanguageSelectionPanel>()!;
        TestInput.Tap(list.Object.AllInChildren<Label>().First(label => label.Text == "Français"));
        Run(0.1f);
        // The tick is an active image named "done" whose parent is named after the locale code.
        // Assert.Single fails if the former language keeps its tick.
        Assert.Equal("fr", Assert.Single(list.Object.AllInChildren<Image>(), image => image.Name == "done" && image.Object.IsActiveInScene).Object.Parent!.Name);
        // Line now searches for the French text, so a hit proves that the settings were relabelled
        // without being reopened.
        Assert.NotNull(Line(LocKeys.Settings.Music));
        Assert.Equal("fr", Preferences.GetString("SelectedLocale"));
    }

    [Fact]
    public void The_terms_are_the_page_that_the_back_end_names()
    {
        Open();
        TapLine(LocKeys.Settings.TermsOfUse);
        Assert.Equal(SampleBackEnd.Terms, Assert.Single(happened));
    }

    void Open()
    {
        Mediator.Raise(new OpenSettings());
        Run(0.6f);
    }

    Toggle Switch(string key) => Line(key)!.Object.InChildren<Toggle>()!;

    // As it stands there in the language of the moment.
    Button? Line(string key) => Buttons(panel, LocalizationService.Get(key));

    void TapLine(string key) => TestInput.Tap(Line(key)!);

    static void Answer(string key)
    {
        var question = Scene.FindFirst<FenloLib.NavigationLayer.PopupManager.Implementation.QuestionPanelView>()!;
        // A text with an underscore is taken for a localization key and translated; another, such
        // as YES, is matched as it stands.
        TestInput.Tap(Buttons(question, key.Contains('_') ? LocalizationService.Get(key) : key)!);
        Run(0.6f);
    }

    /// <summary>
    /// Matches part of a label's text and gives the first active button that has it, or null if
    /// there is none.
    /// </summary>
    static Button? Buttons(Component within, string text) =>
        within.Object.AllInChildren<Button>().FirstOrDefault(button => button.Object.IsActiveInScene && button.Object.AllInChildren<Label>().Any(label => label.Text.Contains(text)));
}
