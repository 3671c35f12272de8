/*
 * Drives the arena, with its list of games, tabs, layouts and the entry into a game, by taps and
 * messages. The test itself is registered as the IEndpointResource, so the catalogue and entry
 * fields decide what the back end answers, and loads and entered record what was asked. The
 * constructor turns the messages that follow an entry into strings in heard, so their order can be
 * compared. A test sets catalogue before it opens the panel, then lets frames run for as long as
 * the spinner, reload or animation needs.
 */
using System.Globalization;
using Autofac;
using Xunit;

namespace Game.Tests.Match;

public class ArenaTests : AppTest, IEndpointResource
{
    readonly List<string> heard = [];
    readonly List<GameModel> entered = [];
    int loads;
    /// <summary>
    /// Null hands the request on to the real EndpointResource.
    /// </summary>
    Task<Response<GamesModel>>? catalogue;
    /// <summary>
    /// A function, looked up when the request is made, so a test can change the answer while an
    /// entry is still waiting.
    /// </summary>
    Func<Task<Response<EnterGameModel>>> entry = () => Task.FromResult(Queue("q-1"));

    public ArenaTests()
    {
        Mediator.Subscribe<OpenCreateLobby>(message => heard.Add($"lobby {message.QueueId}"));
        Mediator.Subscribe<OpenOutOfBalancePanel>(message => heard.Add($"offers for {message.Model.GameConfigId}"));
        Mediator.Subscribe<ShowInfoExternal>(message => heard.Add(message.Info));
        Mediator.Subscribe<ForceGamesRefresh>(_ => heard.Add("reload"));
    }

    /// <summary>
    /// Looked up on each use, because a reload or another layout can replace the cards.
    /// </summary>
    static IReadOnlyList<MachineDummyView> Cards => Scene.FindFirst<GamesCreatorView>()!.ActiveMachines;

    static int Spinners => Scene.FindFirst<ArenaSubPanel>()!.Object.AllInChildren<ClawSpinner>().Count(spinner => spinner.Object.IsActiveInScene);

    static Tabs Tabs => Scene.FindFirst<Tabs>()!;

    [Fact]
    public void The_first_games_come_after_a_spinner_and_later_ones_take_the_place_of_those_that_changed()
    {
        catalogue = Catalogue([.. Enumerable.Range(0, 20).Select(i => Game($"{i}"))]);
        Open<ArenaSubPanel>();
        Run(0.7f);
        // The spinner is still there after 0.7 s although the catalogue was ready at once; the
        // games stand there after 1.2 s.
        Assert.Equal((1, 0), (Spinners, Cards.Count));
        Run(0.5f);
        Assert.Equal((0, 20, 1), (Spinners, Cards.Count, List.Position.Y));

        catalogue = Catalogue(Game("a"), Game("b"), Game("c"), Game("d"));
        Mediator.Raise(default(ForceGamesRefresh));
        Run(1.6f);
        // Kept to compare by reference: after the reload the unchanged "a" must keep its model,
        // while "c" with its new prize must get another.
        var (first, third) = (Cards[0].Model, Cards[2].Model);
        catalogue = Catalogue(Game("a"), Game("b"), Game("c", 77700));
        Mediator.Raise(default(ForceGamesRefresh));
        Run(1);
        // During a reload the old four cards stay and no spinner shows. The new three take their
        // place between 1 and 1.7 s.
        Assert.Equal((0, 4), (Spinners, Cards.Count));
        Run(0.7f);
        Assert.Equal(3, Cards.Count);
        Assert.Same(first, Cards[0].Model);
        Assert.NotSame(third, Cards[2].Model);
        Assert.Contains("$777", TextsOf(Cards[2]));
    }

    [Fact]
    public void Tabs_and_layouts_show_the_games_that_are_there_and_the_layout_is_remembered()
    {
        // The game for bonus cash shows up in neither of the two tabs that are tried: the first
        // lists "a" and "b", the second is empty.
        catalogue = Catalogue(Game("a"), Game("b"), Game("c", currency: ItemCodes.BonusCash));
        OpenWithGames();
        Assert.Equal(["a", "b"], Cards.Select(card => card.Model.GameConfigId));
        Assert.True(IsGrid);

        TestInput.Tap(Tabs.All[1].Button);
        Assert.Empty(Cards);
        Assert.True(Text(LocKeys.Arena.NoAvailableGames).Object.IsActiveInScene);
        TestInput.Tap(Tabs.All[0].Button);
        Assert.DoesNotContain(LocalizationService.Get(LocKeys.Arena.NoAvailableGames), TextsOf(Scene.FindFirst<ArenaSubPanel>()!));

        ChangeLayout();
        Assert.False(IsGrid);
        Assert.Equal(["a", "b"], Cards.Select(card => card.Model.GameConfigId));
        // Tabs and layouts work on the games already loaded and ask for nothing new.
        Assert.Equal(1, loads);
        ChangeLayout();
        // Back in the grid, the cards must also lie where a tap can reach them.
        Assert.All(Cards, card => Assert.True(TestInput.Reaches(card)));
        ChangeLayout();

        StartAgain();
        Assert.False(IsGrid);
        // 7 stands for no layout, and the app falls back to the grid.
        Preferences.Set("Arena.Layout", 7);
        StartAgain();
        Assert.True(IsGrid);
    }

    [Fact]
    public void Large_cards_follow_the_finger_and_settle_and_one_at_the_side_comes_to_the_middle_when_it_is_touched()
    {
        OpenWithGames();
        ChangeLayout();
        var play = TestInput.CenterOf(Cards[0]);
        TestInput.Press(play);
        Loop.Step();
        TestInput.Move(play - new Vector2(100, 0));
        Loop.Step();
        // The card follows one to one: from the middle at 270, 100 to the left.
        Assert.Equal(170, TestInput.CenterOf(Cards[0]).X, 1f);
        // It rests there: nearer to the first card, and no longer thrown.
        Run(0.3f);
        TestInput.Release();
        Run(0.5f);
        Assert.Equal(0, InTheMiddle());

        // A short flick is enough.
        TestInput.Press(play);
        Loop.Step();
        // Four steps of 25 cover the same 100 as the slow drag, but the finger is still moving
        // when it lifts, so the next card comes to the middle.
        for (var i = 1; i <= 4; i++)
        {
            TestInput.Move(play - new Vector2(i * 25, 0));
            Loop.Step();
        }

        TestInput.Release();
        Run(0.5f);
        Assert.Equal(1, InTheMiddle());
        // A card at the side is drawn smaller.
        Assert.Equal(0.92f, Cards[0].Transform.LocalScale.X, 0.001f);

        // The edge of the third card, at the height of a Play button: the tap may only bring the
        // card to the middle, not enter its game.
        TestInput.Tap(new Vector2(535, PlayOf(Cards[1]).Y));
        Run(0.5f);
        Assert.Equal(2, InTheMiddle());
        // One notch of the wheel goes back by one card.
        TestInput.Wheel(play, new Vector2(0, 1));
        Run(0.5f);
        Assert.Equal(1, InTheMiddle());
        Assert.Empty(entered);

        TestInput.Tap(PlayOf(Cards[1]));
        Run(0.1f);
        Assert.Same(Cards[1].Model, Assert.Single(entered));
    }

    /// <summary>
    /// 0 is a success and positive numbers are business codes. -1 is an answer without a queue, -2
    /// an error already handled, about which nothing more is said, and -3 no answer at all.
    /// Expected words with an underscore are localization keys, the others are compared as they
    /// are.
    /// </summary>
    [Theory]
    [InlineData(0, "lobby q-1")]
    [InlineData(1101, "balance_not_enough_balance", "offers for a")]
    [InlineData(1102, "balance_not_enough_balance", "offers for a")]
    [InlineData(1103, "reload", "the rules have changed")]
    [InlineData(1100, "shared_enter_game_failed")]
    [InlineData(-1, "shared_enter_game_failed")]
    [InlineData(-2)]
    [InlineData(-3, "shared_enter_game_failed")]
    public void An_entry_ends_in_the_lobby_or_with_one_word_to_the_player(int code, params string[] expected)
    {
        entry = () => code == -3 ? Never<EnterGameModel>() : Task.FromResult(code switch
        {
            0 => Queue("q-1"),
            -1 => Queue(null),
            -2 => new Response<EnterGameModel>(null, success: false) { HandledError = true },
            _ => new Response<EnterGameModel>(new ResponseDto<EnterGameModel> { Errors = [new ErrorDto { BusinessCode = code }] }) { ErrorMessage = "the rules have changed" },
        });
        catalogue = Catalogue(Game("a"));
        OpenWithGames();
        TestInput.Tap(PlayOf(Cards[0]));
        // Without an answer the entry has to be given up within 26 seconds.
        Run(code == -3 ? 26 : 0.1f);
        Assert.Equal(expected.Select(text => text.Contains('_') ? LocalizationService.Get(text) : text), heard);
        // However the entry ends, the spinner must not stay over the screen.
        Assert.False(Scene.FindFirst<LoadingSpinner>()!.IsOpen);
    }

    [Fact]
    public void Games_that_cannot_be_loaded_are_not_said_to_be_taken()
    {
        catalogue = Task.FromResult(new Response<GamesModel>(null, success: false) { ErrorMessage = "Trouble on our side" });
        Open<ArenaSubPanel>();
        Run(2);
        Assert.Contains(Scene.FindFirst<ArenaSubPanel>()!.Object.AllInChildren<Label>(), label => label.Text == "Trouble on our side" && label.Object.IsActiveInScene);
    }

    [Fact]
    public void A_game_that_a_reload_left_as_it_was_is_entered_by_the_new_rules()
    {
        catalogue = Catalogue(Game("a"));
        OpenWithGames();
        // Taken between the two loads. The second brings an equal game, yet the entry must carry a
        // time no earlier than this one, not that of the first load.
        var changed = DateTime.UtcNow;
        catalogue = Catalogue(Game("a"));
        Mediator.Raise(default(ForceGamesRefresh));
        Run(1.6f);
        TestInput.Tap(PlayOf(Cards[0]));
        Run(0.1f);
        Assert.True(DateTimeOffset.Parse(entered.Single().UpdatedAt!, CultureInfo.InvariantCulture) >= changed);
    }

    [Fact]
    public void Two_taps_pay_once_and_a_wheel_game_never()
    {
        // Held open, so that the replay arrives while the first entry is still under way.
        var answer = new TaskCompletionSource<Response<EnterGameModel>>();
        entry = () => answer.Task;
        catalogue = Catalogue(Game("a"), Game("wheel", arena: "spinwheel"));
        OpenWithGames();
        TestInput.Tap(PlayOf(Cards[0]));
        Mediator.Raise(new ReplayGame(Cards[0].Model));
        Assert.Single(entered);
        Assert.True(Scene.FindFirst<LoadingSpinner>()!.IsOpen);
        answer.SetResult(Queue("q-1"));
        Run(0.6f);
        // Nor does anybody enter from his lobby.
        Mediator.Raise(new ReplayGame(Cards[0].Model));
        Assert.Single(entered);
        // Leaves the lobby, after which a replay gets through again and makes the second entry.
        TestInput.Tap(Scene.FindFirst<MatchmakingView>()!.Object.InChildren<Button>()!);
        Mediator.Raise(new ReplayGame(Cards[0].Model));
        Run(0.1f);
        Assert.Equal(2, entered.Count);

        // A wheel game is turned away before any request is made, with a word to the player.
        Mediator.Raise(new ReplayGame(Cards[1].Model));
        Run(0.1f);
        Assert.Equal(2, entered.Count);
        Assert.Equal(LocalizationService.Get(LocKeys.Arena.SpinUnavailable), heard[^1]);
    }

    [Fact]
    public void The_word_that_the_last_match_is_left_cannot_end_the_next_one()
    {
        OpenWithGames();
        var matchmaking = Services.Resolve<IMatchmakingService>();
        var answer = new TaskCompletionSource<object?>();
        // The answer to leaving the last match is held back, and for those 2 seconds the tap on
        // Play must wait without asking for an entry.
        App.Answer = _ => answer.Task;
        matchmaking.LeaveMatch().Forget();
        TestInput.Tap(PlayOf(Cards[0]));
        Run(2);
        Assert.Empty(entered);

        answer.SetResult(new MachineOkResponseDto(true, null));
        // The waiting tap makes its request only in the frames that follow, so it gets this queue.
        entry = () => Task.FromResult(Queue("q-2"));
        Run(0.1f);
        Assert.Equal(["lobby q-2"], heard);
    }

    [Fact]
    public void Nobody_pays_for_a_match_that_his_computer_cannot_show()
    {
        OpenWithGames();
        App.CanPlay = false;
        TestInput.Tap(PlayOf(Cards[0]));
        Run(0.1f);
        // The check comes before the request, so nothing has been asked of the back end.
        Assert.Empty(entered);
        Assert.Equal([LocalizationService.Get(LocKeys.Machine.VideoMissing)], heard);
    }

    [Fact]
    public void Nobody_enters_over_a_poor_line_before_it_has_recovered()
    {
        OpenWithGames();
        App.Ping = 2000;
        // Time for enough slow measurements to make the line count as poor.
        Run(6);
        TestInput.Tap(PlayOf(Cards[0]));
        Run(0.5f);
        var trouble = Scene.FindFirst<ConnectionIssuePopup>()!;
        // Closing the popup gives the entry up, so the next attempt needs another tap on Play.
        Answer("i-close");
        Assert.False(trouble.IsOpen);
        Assert.Empty(entered);

        TestInput.Tap(PlayOf(Cards[0]));
        Run(0.5f);
        Answer("");
        // The line is still poor, so trying again keeps the popup open.
        Assert.True(trouble.IsOpen);
        App.Ping = 20;
        // Until most of the last measurements are good again.
        Run(6);
        Answer("");
        Assert.False(trouble.IsOpen);
        // The entry that was held back goes on by itself, with no further tap on Play.
        Assert.Single(entered);

        void Answer(string button)
        {
            TestInput.Tap(trouble.Object.AllInChildren<Button>().First(one => one.Name == button));
            Run(1);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Games_that_cannot_be_loaded_leave_a_way_to_try_again(bool isAnswered)
    {
        // One load fails at once, the other never ends and has to be given up within the extra 20
        // seconds. Both must leave the same button to try again.
        catalogue = isAnswered ? Task.FromException<Response<GamesModel>>(new InvalidOperationException("unreadable")) : Never<GamesModel>();
        OpenWithGames();
        if (!isAnswered)
            Run(20);
        Assert.Equal((0, 0), (Spinners, Cards.Count));

        catalogue = Catalogue(Game("a"));
        TestInput.Tap(Text(LocKeys.Network.TryAgain));
        Assert.Equal(1, Spinners);
        Run(1.6f);
        Assert.Equal((0, 1), (Spinners, Cards.Count));
    }

    [Fact]
    public void Another_language_changes_everything_that_is_on_the_screen()
    {
        catalogue = Catalogue(Game("a", 1250));
        OpenWithGames();
        ChangeLayout();
        // Prizes are in hundredths, so 1250 is $12.5. In German the sign moves behind the number,
        // while the decimal point stays.
        Assert.Contains("$12.5", TextsOf(Cards[0]));
        var localization = Services.Resolve<ILocalizationService>();
        try
        {
            localization.SelectLocale(localization.AvailableLocales.First(locale => locale.Code == "de"));
            Run(0.1f);
            Assert.Contains("12.5 $", TextsOf(Cards[0]));
            Assert.Contains("SPIELEN", TextsOf(Cards[0]));
            Assert.Contains("125.5 $", TextsOf(Scene.FindFirst<Marquee>()!));
            Assert.Equal(LocalizationService.Get(LocKeys.Arena.TabMoneyGames), Tabs.All[0].Text.Text);
        }
        finally
        {
            // Done even when a check fails, because other tests look their texts up through the
            // static LocalizationService.
            localization.SelectLocale(localization.AvailableLocales[0]);
        }
    }

    [Fact]
    public void The_points_of_a_game_can_be_looked_up()
    {
        OpenWithGames();
        ChangeLayout();
        TestInput.Tap(Cards[0].Object.AllInChildren<Button>().First(button => button.Name == "i-info"));
        Run(0.6f);
        var panel = Scene.FindFirst<PointsInfoPanel>()!;
        Assert.True(panel.IsOpen);
        // One point has the singular and nine have the plural.
        Assert.Contains("1 point", TextsOf(panel));
        Assert.Contains("9 points", TextsOf(panel));
        TestInput.Tap(panel.Object.InChildren<Button>()!);
        Run(0.6f);
        Assert.False(panel.IsOpen);
    }

    Task<Response<GamesModel>> IEndpointResource.GetAvailableGames(string filter, bool includeFilter, CancellationToken token)
    {
        loads++;
        // WaitAsync lets the caller's token end the wait even for a catalogue that never
        // completes, which the tests without an answer depend on.
        return catalogue?.WaitAsync(token) ?? new EndpointResource(Services.Resolve<IRestServiceBuilder>()).GetAvailableGames(filter, includeFilter, token);
    }

    Task<Response<EnterGameModel>> IEndpointResource.RequestToEnterGame(GameModel game, CancellationToken token)
    {
        // Recorded before the answer is known, so entered counts requests, not successes.
        entered.Add(game);
        return entry().WaitAsync(token);
    }

    Task<Response<MatchHistoryModel>> IEndpointResource.GetMatchHistory(int page, int limit, CancellationToken token) => throw new NotSupportedException();

    Task<Response<TransactionHistoryModel>> IEndpointResource.GetTransactionsHistory(int page, int limit, CancellationToken token) => throw new NotSupportedException();

    Task<Response<SupportTicketModel>> IEndpointResource.CreateSupportTicket(SupportTicketRequestDto payload, CancellationToken token) => throw new NotSupportedException();

    static ScrollView List => Scene.FindFirst<GamesCreatorView>()!.Object.InChildren<ScrollView>()!;

    /// <summary>
    /// The grid scrolls vertically and the large cards do not, so the direction tells the layout.
    /// </summary>
    static bool IsGrid => List.Vertical;

    static void OpenWithGames()
    {
        Open<ArenaSubPanel>();
        // Long enough for the first load to replace its spinner with cards.
        Run(1.2f);
    }

    // The button beside the tabs.
    static void ChangeLayout()
    {
        TestInput.Tap(Scene.FindFirst<GamesCreatorView>()!.Object.AllInChildren<Button>().First(button => button.Name == "i-grid"));
        Run(0.1f);
    }

    void StartAgain()
    {
        // Only the scene is loaded again. The container stays, and the layout has to come back
        // from Preferences.
        Scene.Find("Main")!.Unload();
        Assert.True(Scene.LoadAsync("Main").IsCompletedSuccessfully);
    }

    /// <summary>
    /// Throws when no label has the text, and does not check that the label is visible, which
    /// callers do where it matters.
    /// </summary>
    static Label Text(string key) =>
        Scene.FindFirst<ArenaSubPanel>()!.Object.AllInChildren<Label>().First(label => label.Text == LocalizationService.Get(key));

    static IEnumerable<string> TextsOf(Component view) => view.Object.AllInChildren<Label>().Select(label => label.Text);

    static Vector2 PlayOf(MachineDummyView card) => TestInput.CenterOf(card.Object.AllInChildren<Button>().First(button => button.Name == "Play"));

    /// <summary>
    /// Single throws unless exactly one card is within 1 of the middle at 270, so a list that has
    /// not settled fails the test too.
    /// </summary>
    static int InTheMiddle() => Cards.Index().Single(card => Math.Abs(TestInput.CenterOf(card.Item).X - 270) < 1).Index;

    /// <summary>
    /// Nothing keeps the source, so the task cannot complete and only a caller's token ends the
    /// wait.
    /// </summary>
    static Task<Response<T>> Never<T>() => new TaskCompletionSource<Response<T>>().Task;

    static Response<EnterGameModel> Queue(string? id) => new(new EnterGameModel(new EnterGameResponseDto { QueueId = id }));

    static Task<Response<GamesModel>> Catalogue(params List<GameDto?> games) =>
        Task.FromResult(new Response<GamesModel>(new GamesModel(new GamesDto { Games = games })));

    /// <summary>
    /// The prize is in hundredths, 2500 being 25.
    /// </summary>
    static GameDto Game(string id, int prize = 2500, string currency = ItemCodes.Cash, string arena = "standard") => new()
    {
        GameConfigId = id,
        ArenaType = arena,
        CurrencyType = currency,
        ImageUrl = "hero-gold",
        Reward = new GameRewardDto { WinAmount = new GameWinAmountDto { Value = prize } },
    };

    protected override void Configure(ContainerBuilder builder)
    {
        // The container must not dispose the test, which it does not own.
        builder.RegisterInstance<IEndpointResource>(this).ExternallyOwned();
        // Prices follow the language.
        builder.Ready(new SampleRemoteConfig { Value = "locale" });
    }
}
