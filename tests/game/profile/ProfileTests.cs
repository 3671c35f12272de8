/*
 * Plays through the profile, its history tabs and the editor for look and name, as a player would
 * with taps and typing. App.BackEnd gives the answers, which a test sets before the tap or event
 * that asks for them; Hangs returns a source with which the test sends the answer later. Mediator
 * events open the screens, Run lets the app go on, and the result is judged by the labels in view
 * and the calls sent.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Profile;

public class ProfileTests : AppTest
{
    const string Matches = "GET /api/games/history", Save = "PATCH /api/profile/update";

    static HistorySelectorView History => Scene.FindFirst<HistorySelectorView>()!;

    static EditProfilePanel Editor => Scene.FindFirst<EditProfilePanel>()!;

    static Button SaveButton => Button(Editor, LocKeys.Profile.Save);

    [Fact]
    public void The_record_is_read_anew_with_the_history_below_it()
    {
        App.BackEnd.Answers("GET /api/profile", new { nickname = "PixelFox", games = 49, wins = 21 });
        Mediator.Raise(new OpenProfile());
        Run(1);
        Assert.Contains("49", Texts(Scene.FindFirst<ProfileEditPanel>()!));
    }

    [Fact]
    public void The_way_to_withdraw_works_though_it_is_opened_while_the_player_looks()
    {
        var config = (SampleRemoteConfig)Services.Resolve<IRemoteConfig>();
        // Kept so that the features can be taken away with an empty object and given back while
        // the profile is open.
        var isOn = config["features_availability"]!.Text;
        Turn("{}");
        Mediator.Raise(new OpenProfile());
        Run(1);
        Turn(isOn);
        Run(1);
        Assert.Contains(LocalizationService.Get(LocKeys.Profile.Withdraw), Texts(Scene.FindFirst<WithdrawButtonSection>()!));

        void Turn(string features)
        {
            config.Value = features;
            config.Fetch();
        }
    }

    [Fact]
    public void Rows_stay_while_the_back_end_is_away_and_what_comes_late_goes_to_its_own_tab()
    {
        Mediator.Raise(new OpenProfile());
        Run(1);
        Assert.Contains("Golden Claw", Texts(History));
        App.BackEnd.Fails(Matches);
        TestInput.Tap(Tab(History, 0));
        Run(30);
        Assert.Contains("Golden Claw", Texts(History));

        // The matches are asked for and left for the payments before the answer comes. It has to
        // be stored for its own tab without touching the rows in view.
        var late = App.BackEnd.Hangs(Matches);
        TestInput.Tap(Tab(History, 0));
        TestInput.Tap(Tab(History, 1));
        Run(1);
        late.SetResult(new { items = new[] { new { displayName = "Night Shift", currencyType = "cash" } }, total = 1 });
        Run(1);
        Assert.DoesNotContain("Night Shift", Texts(History));
        Assert.Contains("+$4.99", Texts(History));
        // With the back end failing again, Night Shift can only come from the late answer that was
        // kept.
        App.BackEnd.Fails(Matches);
        TestInput.Tap(Tab(History, 0));
        Run(1);
        Assert.Contains("Night Shift", Texts(History));
    }

    [Fact]
    public void Nothing_of_a_player_who_signed_out_is_left_for_the_next_one()
    {
        Mediator.Raise(new OpenProfile());
        Run(1);
        // Away and back again, so that the matches are asked for anew and meet the hanging answer.
        TestInput.Tap(Tab(History, 1));
        var late = App.BackEnd.Hangs(Matches);
        TestInput.Tap(Tab(History, 0));
        Mediator.Raise(new UserLoggedOut());
        // The answer comes after the sign-out and belongs to the player who left, so it must not
        // make a row.
        late.SetResult(new { items = new[] { new { displayName = "Night Shift" } }, total = 1 });
        Run(1);
        Assert.Empty(History.Object.AllInChildren<AHistoryItem>());

        // While his own are on their way he is not told that there are none.
        App.BackEnd.Hangs(Matches);
        Mediator.Raise(new OpenProfile());
        Run(1);
        Assert.DoesNotContain(LocalizationService.Get(LocKeys.Profile.NoData), Texts(History));
    }

    [Fact]
    public void A_new_look_and_name_are_seen_by_nobody_before_they_are_saved_and_by_the_player_at_once_afterwards()
    {
        OpenEditor();
        TestInput.Tap(Item("avatar-cat"));
        // This tap does not count: the request below still carries avatar-cat.
        TestInput.Tap(Item("avatar-ninja"));
        Run(1);
        TestInput.Tap(Tab(Editor, 1));
        // A second tap on the open tab must not lose the choice made on the other one.
        TestInput.Tap(Tab(Editor, 1));
        Run(1);
        TestInput.Tap(Item("border-ice"));
        Rename(" Tom Cat ");
        Assert.DoesNotContain(App.BackEnd.Sent, sent => sent.Call == Save);

        App.BackEnd.Answers(Save, new { status = "Ok" });
        // What the player sees afterwards is what the back end says of him. The name goes out as
        // typed, with its blanks, and comes back without them.
        App.BackEnd.Player("Tom Cat", "avatar-cat");
        TestInput.Tap(SaveButton);
        Run(1);
        Assert.Equal("""{"nickname":" Tom Cat ","avatarCode":"avatar-cat","borderCode":"border-ice"}""", App.BackEnd.Sent.Single(sent => sent.Call == Save).Body);
        Assert.False(Editor.IsOpen);
        Assert.Contains("Tom Cat", Texts(Scene.FindFirst<ProfileEditPanel>()!));
    }

    [Fact]
    public void After_a_refusal_something_has_to_change_before_the_next_try()
    {
        OpenEditor();
        App.BackEnd.Fails(Save);
        TestInput.Tap(SaveButton);
        Run(30);
        // A failure says nothing against the input, so the same may be sent again. A refusal would
        // only be repeated, so it locks the button until something changes.
        Assert.True(SaveButton.Interactable);
        App.BackEnd.Refuses(Save, ApplicationErrorType.NicknameConflict);
        TestInput.Tap(SaveButton);
        Run(1);
        Assert.Contains(LocalizationService.Get(LocKeys.Error.NicknameConflict), Texts(Editor));
        Assert.False(SaveButton.Interactable);
        Rename("Tom");
        Assert.False(SaveButton.Interactable);
        Rename("TomCat");
        Assert.True(SaveButton.Interactable);
        Assert.DoesNotContain(LocalizationService.Get(LocKeys.Error.NicknameConflict), Texts(Editor));

        // The refusal is still set and locks the button once more, this time to show that another
        // avatar frees it as well as another name does.
        TestInput.Tap(SaveButton);
        Run(1);
        Assert.False(SaveButton.Interactable);
        TestInput.Tap(Item("avatar-cat"));
        Assert.True(SaveButton.Interactable);
        Assert.DoesNotContain(LocalizationService.Get(LocKeys.Error.NicknameConflict), Texts(Editor));
    }

    [Fact]
    public void The_newest_tap_decides_which_wardrobe_is_seen()
    {
        // Set before the editor opens, because opening it asks for the avatars. Their answer comes
        // when the borders are already in view and must not replace them.
        var avatars = App.BackEnd.Hangs("GET /api/player/items?group=avatar");
        OpenEditor();
        TestInput.Tap(Tab(Editor, 1));
        Run(1);
        avatars.SetResult(new { items = new[] { new { state = "unlocked", item = new { code = "avatar-cat", group = "avatar" } } } });
        Run(1);
        Assert.All(Items, item => Assert.StartsWith("border-", item.Code));
    }

    static IReadOnlyList<CustomizationItem> Items => Editor.Object.AllInChildren<CustomizationItem>();

    /// <summary>
    /// Single throws if the code is missing or there twice, so a tap cannot go to a wrong item
    /// unnoticed.
    /// </summary>
    static CustomizationItem Item(string code) => Items.Single(item => item.Code == code);

    static Button Tab(Component place, int index) => place.Object.InChildren<Tabs>()!.All[index].Button;

    /// <summary>
    /// Found by its text in the current language. Buttons without a label are passed over, and
    /// First throws if none fits.
    /// </summary>
    static Button Button(Component place, string key) => place.Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == LocalizationService.Get(key));

    /// <summary>
    /// Labels of hidden objects stay in the scene, so only active ones count as seen.
    /// </summary>
    static IEnumerable<string> Texts(Component place) => place.Object.AllInChildren<Label>().Where(label => label.Object.IsActiveInScene).Select(label => label.Text);

    static void OpenEditor()
    {
        Mediator.Raise(new OpenProfile());
        Run(1);
        Mediator.Raise(new OpenEditProfile());
        Run(1);
    }

    static void Rename(string name)
    {
        // The panel is in the scene even while it is closed, so it can be looked up before it is
        // opened.
        var popup = Scene.FindFirst<EditUsernamePanel>()!;
        // After a name that was not accepted the popup may still be open, and the button behind it
        // is then left alone.
        if (!popup.IsOpen)
            TestInput.Tap(Scene.FindFirst<EditProfileHeader>()!.EditNicknameButton);
        Run(1);
        TestInput.Tap(popup.Object.InChildren<InputField>()!);
        // Selects the former name, so that typing replaces it instead of adding to it.
        TestInput.Press(Key.A, control: true);
        TestInput.Type(name);
        TestInput.Tap(Button(popup, LocKeys.Shared.Ok));
        Run(1);
    }
}
