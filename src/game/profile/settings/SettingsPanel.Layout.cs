/*
 * Builds the settings page as one scrolling column, whose parts are added from top to bottom.
 * Create and its helpers fill the fields for the controls that the other half of the class wires
 * and refreshes. The lines for language, accounts and version are not kept: they get components of
 * their own, which are handed what they need here. Each switch has no state yet when Create
 * returns; Refresh sets it when the page opens.
 */
namespace Game.Profile;

public sealed partial class SettingsPanel
{
    /// <summary>
    /// The header belongs to the screen and does not scroll with the list. HeaderRoom is the free
    /// space above the first line that keeps the title clear of it.
    /// </summary>
    const float HeaderRoom = 268, Margin = 36;

    ScrollView scroll = null!;
    SceneObject updateLine = null!, quickLoginLine = null!;
    Label deleteWords = null!;
    Toggle music = null!, sounds = null!, vibration = null!, notifications = null!, quickLogin = null!;
    Button update = null!, support = null!, terms = null!, privacy = null!, logOut = null!, deleteAccount = null!;

    public static SettingsPanel Create()
    {
        var panel = New<SettingsPanel>(PopupKind.Page);
        var screen = panel.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        var list = Build.ScrollingColumn(screen, new Padding(Margin, HeaderRoom, Margin, 64), 54);
        // The builder returns the column inside, so the scroll view is looked up among its
        // parents. It is kept to set the position at each opening.
        panel.scroll = list.InParents<ScrollView>()!;
        panel.MenuTopHeader = MenuTopHeader.Create(screen, canBeClosed: true);

        var title = Build.Group(list, "Title").Object;
        title.Add<LayoutElement>(element => element.PreferredSize = new(-1, 60));
        Build.Text(title, "", TextStyles.Black(76).Outlined(), TextAlign.Left).Says(LocKeys.Settings.Title).Fill(12);
        panel.AddUpdate(list);

        var play = Build.LineGroup(list);
        panel.music = Build.LineSwitch(play, "i-music", LocKeys.Settings.Music);
        panel.sounds = Build.LineSwitch(play, "i-sound", LocKeys.Settings.SoundEffects);
        panel.vibration = Build.LineSwitch(play, "i-vibration", LocKeys.Settings.Haptics);

        var phone = Build.LineGroup(list);
        panel.notifications = Build.LineSwitch(phone, "i-bell", LocKeys.Settings.Notifications);
        panel.quickLogin = Build.LineSwitch(phone, "i-finger-print", LocKeys.Settings.QuickLogin);
        // The whole line is kept and not just the switch, because Refresh hides it when quick
        // login is not on offer, words and icon included.
        panel.quickLoginLine = panel.quickLogin.Object.InParents<LayoutElement>()!.Object;
        var language = Build.LineButton(phone, "i-globe", LocKeys.Settings.Language);
        // The changer receives its button and its label while it is being added, so both are there
        // before Add returns.
        language.Object.Add<LanguageCountrySettingsChanger>(changer => (changer.LanguageButton, changer.LanguageText) = (language,
            Build.Text(language.Object, "", TextStyles.Label.In(Palette.Lilac) with { Size = 36 }, TextAlign.Right).At(82, 0, 300, 46, Alignment.MiddleRight)));

        AddAccounts(Build.LineGroup(list));

        var help = Build.LineGroup(list);
        panel.support = Build.LineButton(help, "i-help", LocKeys.Settings.Support);
        panel.terms = Build.LineButton(help, "i-document", LocKeys.Settings.TermsOfUse);
        panel.privacy = Build.LineButton(help, "i-document", LocKeys.Settings.PrivacyPolicy);
        panel.logOut = Build.LineButton(Build.LineGroup(list), "i-door", LocKeys.Settings.LogOut, withArrow: false);
        // In test mode alone the list gets one more button, which raises the event for the debug
        // pages.
        if (FenloLibManager.IsTestMode)
            ToolLook.Button(list, "Debug Pages", () => Mediator.Raise(new ShowDebugPage())).Object.Add<LayoutElement>(element => element.PreferredSize = new(-1, ToolLook.RowHeight));
        panel.AddEnd(list);
        return panel;
    }

    static void AddAccounts(SceneObject group)
    {
        // The array is built inside the callback, so the lines are made there in its order, Google
        // before Apple, under the same group that carries the view.
        group.Add<ManageAccountView>(view => (view.ScreenName, view.Ways) = ("settings",
        [
            Way(LogInType.Google, LocKeys.Settings.ConnectGoogleAccount, LocKeys.Shared.GoogleConnected),
            Way(LogInType.Apple, LocKeys.Settings.ConnectAppleAccount, LocKeys.Shared.AppleConnected),
        ]));

        // Makes one line with two faces: a button that offers to connect, and a group with a tick
        // that says it is done. Both go to ConnectProviderView together with the provider, and
        // neither is hidden here.
        ConnectProviderView Way(LogInType provider, string connect, string connected)
        {
            var line = Build.Line(group, $"{provider}");
            var button = Build.LineButton(line);
            Build.LineWords(button.Object, ProviderButton.Sign(button.Object, provider, 82), connect);
            Build.LineArrow(button.Object);
            var done = Build.Group(line, "Connected").Object;
            // Stretched over the line, so that the words for the connected account stand where
            // those of the button do.
            done.Transform.FillParent();
            Build.LineWords(done, ProviderButton.Sign(done, provider, 82), connected);
            Build.Picture(done, "done").At(0, 0, 64, 64, Alignment.MiddleRight);
            return line.Add<ConnectProviderView>(way => (way.Provider, way.Connect, way.Connected) = (provider, button, done));
        }
    }

    /// <summary>
    /// Builds the notice of a new version. It comes before the groups in the list, so it stands
    /// right under the title.
    /// </summary>
    void AddUpdate(SceneObject list)
    {
        updateLine = Build.Box(list, Boxes.Panel(isLit: true), "Update").Object;
        updateLine.Add<LayoutElement>(element => element.PreferredSize = new(-1, 220));
        Build.Picture(updateLine, "mascot-ball").At(28, 0, 124, 180, Alignment.MiddleLeft);
        var words = Build.Reading(updateLine, "", TextStyles.Black(44) with { LineHeight = 1.15f }, TextAlign.Left).Says(LocKeys.Settings.NewAppVersion);
        // The words keep 26 free on both sides: the picture ends at 28 + 124 = 152 and they begin
        // at 178; the button takes 34 + 300 = 334 from the right and they stop at 360.
        words.Fill(178, 0, 360);
        update = Build.Button(updateLine, "", Tone.Gold, ButtonSize.Medium).Says(LocKeys.Settings.UpdateGameVersion).At(34, 0, 300, 96, Alignment.MiddleRight);
        // Hidden from the start, and it stays so until CheckForUpdateAsync has found an update.
        updateLine.IsActive = false;
    }

    // Quiet, and far from the way out: nobody deletes his account by mistake.
    void AddEnd(SceneObject list)
    {
        var foot = Build.Group(list, "Foot").Object;
        foot.Add<LayoutElement>(element => element.PreferredSize = new(-1, 170));
        deleteAccount = Build.Group(foot, "Delete").Object.Add<Button>().At(0, -8, 520, 92, Alignment.UpperCenter);
        // The image is clear, so the button shows nothing but its words, though it measures 520 by
        // 92.
        deleteAccount.Object.Add<Image>().Color = Color.Clear;
        deleteAccount.Object.Add<ButtonSound>();
        deleteWords = Build.Text(deleteAccount.Object, "", TextStyles.Label.In(Color.Hex(0xFFB3BC))).Fill();
        // Refresh wraps the words in underline tags; without rich text the player would read the
        // tags themselves.
        deleteWords.IsRich = true;
        Build.Text(foot, "", TextStyles.Small.In(Palette.Lilac.WithAlpha(0.8f))).At(0, 0, 600, 34, Alignment.LowerCenter).Object.Add<VersionText>();
    }
}
