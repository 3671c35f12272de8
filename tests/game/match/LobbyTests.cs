/*
 * Drives the lobby through a running practice server and the game's own scene, from the entry
 * request to the running match or the refund. A test usually sets the server up with Switch, opens
 * the lobby with Enter, waits in Reach for a moment on the way and then disturbs it by a tap, a
 * lost connection or a server command. The constructor logs the player in and starts the records
 * that the tests compare at the end: popups opened, calls to the match stage, news from the socket
 * and the gems held at the start. AssertOut and AssertPlays stand for the two permitted endings.
 */
using System.Net.Http.Json;
using System.Text.Json;
using Autofac;
using Practice.Players;
using Practice.Sockets;
using Practice.Tests;
using Xunit;

namespace Game.Tests.Match;

/// <summary>The way from the paid entry to the match. Wherever it ends, the money is back or a match is on.</summary>
public sealed class LobbyTests : OnlineTest
{
    readonly Stage stage;
    readonly ISocketIoEvents news;
    /// <summary>
    /// Business names of the watched popups in the order of their opening; a popup opened twice is
    /// listed twice, which is how the tests find a message told too often.
    /// </summary>
    readonly List<string> opened = [];
    /// <summary>
    /// The gems before any entry. A purse below this means that the entry is paid, an equal one
    /// that nothing was taken or all came back.
    /// </summary>
    readonly int fullPurse;
    GameModel game = null!;
    /// <summary>
    /// Set by Enter, not by Pay, so it stays empty in tests that only call Pay.
    /// </summary>
    string queueId = "";
    string? startedMatch;
    /// <summary>
    /// Set by an aborted queue, an unavailable machine or a gateway exception alike, and not reset:
    /// it serves to wait for the first bad news of a test.
    /// </summary>
    bool hasBadNews;

    public LobbyTests()
    {
        stage = Services.Resolve<Stage>();
        news = Services.Resolve<IMatchmakingService>().Events;
        // Subscribed before anything can open, so that the list is complete. Only these three
        // kinds of popup are noted; results, menus and the arena are not.
        foreach (var popup in new GenericPopup[] { Scene.FindFirst<MatchmakingPanel>()!, Scene.FindFirst<InfoPanelView>()!, Scene.FindFirst<QuestionPanelView>()! })
            popup.OnBeforeOpen += () => opened.Add(popup.BusinessName);
        var player = Services.Resolve<IPlayerManager>();
        Assert.True(Answer(player.SetPlayerData()));
        // The wait is taken before the login is raised, so the first match state cannot slip by
        // between the two.
        var firstWord = Services.Resolve<ISessionRejoinService>().WaitForInitialMatchStateAsync();
        Mediator.Raise(new UserLoggedIn());
        Until(() => firstWord.IsCompleted);
        news.OnMatchStarted += match => startedMatch = match.MatchId;
        news.OnQueueAborted += _ => hasBadNews = true;
        news.OnMatchMachineUnavailable += () => hasBadNews = true;
        news.OnGatewayException += _ => hasBadNews = true;
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel)));
        // Read last, when the login is over and before any test has entered a game.
        fullPurse = Gems();
    }

    /// <summary>
    /// Single makes a second button in this view fail every test that leaves by it. The button is
    /// found while hidden too, so a test can ask whether it is active.
    /// </summary>
    static Button CloseButton => Scene.FindFirst<MatchmakingView>()!.Object.AllInChildren<Button>().Single();

    bool IsConnected => Services.Resolve<IPlayerSocketService>().IsConnected;

    IGenericPopup Top => Services.Resolve<INavigationManager>().Top!;

    static bool IsLobbyOpen => Scene.FindFirst<MatchmakingPanel>()!.IsOpen;

    /// <summary>
    /// The moments in the order in which an undisturbed entry passes them; Reach says by what each
    /// is recognised.
    /// </summary>
    public enum Moment
    {
        Joined,
        OpponentSeated,
        Paid,
        MachineAssigned,
        Arena,
    }

    [Fact]
    public void The_lobby_fills_and_hands_over_to_the_machine()
    {
        // A booster used after the last match has left a channel behind, on which nobody would hear this one.
        Services.Resolve<ISocketService>().GetOrCreateShared();
        Enter();
        Until(() => startedMatch is not null);
        // The whole list is compared, so a second opening, a teardown or a rejoin on the way would
        // fail as well.
        Assert.Equal(["machine", "arena"], stage.Seen);
        Assert.Equal((false, fullPurse - game.GameCost), (IsLobbyOpen, Gems()));
        // The purse and the balance in the app's player model are two readings and have to agree
        // after the payment.
        Assert.Equal(Gems(), Services.Resolve<IPlayerModel>().Balance!.Gems);
        Assert.Equal(["Matchmaking"], opened);
    }

    [Fact]
    public void What_the_server_said_before_the_entry_does_not_empty_the_lobby()
    {
        Enter();
        // A state without a match, arriving when the lobby is already open. It must not be taken
        // as the end of the entry just made.
        Mediator.Raise(new MatchStateReceived(ReconnectRequired: false, null));
        Until(() => startedMatch is not null);
        Assert.Equal(["Matchmaking"], opened);
    }

    [Theory]
    [InlineData(Moment.Joined)]
    [InlineData(Moment.OpponentSeated)]
    [InlineData(Moment.Paid)]
    [InlineData(Moment.MachineAssigned)]
    [InlineData(Moment.Arena)]
    public void A_short_loss_of_the_connection_costs_nobody_his_match(Moment moment)
    {
        Enter();
        Reach(moment);
        Do("cut-socket", seconds: 2);
        // A rejoin also ends the wait, so a wrong turn fails at the next line with the list of
        // calls instead of running into the time limit.
        Until(() => startedMatch is not null || stage.Seen.Contains("rejoin"), 60);
        Assert.Equal(["machine", "arena"], stage.Seen);
        Assert.Equal((false, fullPurse - game.GameCost), (IsLobbyOpen, Gems()));
    }

    [Fact]
    public void A_match_that_began_without_its_player_comes_to_the_front()
    {
        // Both words that would lead the app to its machine are held back, so the match has to
        // reach it by the rejoin.
        Switch(new { faults = new[] { "queue:machines:assigned", "match:confirm:ready" }.Select(on => new { on, times = 0, hang = true }) });
        Enter();
        AssertPlays();
        Assert.Equal(["machine", "rejoin"], stage.Seen);
    }

    [Theory]
    [InlineData(Moment.Joined)]
    [InlineData(Moment.OpponentSeated)]
    public void Whoever_leaves_in_time_has_not_paid(Moment moment)
    {
        // With 30 seconds between opponents the seats cannot fill during the 6 seconds after the
        // tap, so no payment can come in between.
        Enter(joinSeconds: 30);
        Reach(moment);
        TestInput.Tap(CloseButton);
        Pass(6);
        AssertOut();
        Assert.Equal(["Matchmaking"], opened);
    }

    [Theory]
    [InlineData("by the button")]
    [InlineData("by minimising")]
    [InlineData("for another game")]
    public void Whoever_leaves_a_moment_too_late_is_taken_to_the_match_that_he_has_paid(string how)
    {
        // The first of each message is held back: the purse already shows the payment while the
        // app has not yet heard of it. That gap is what makes the leaving too late.
        Switch(new { faults = new[] { "queue:ready", "queue:machines:assigned" }.Select(on => new { on, times = 1, hang = true }) });
        Enter();
        Reach(Moment.Paid);
        if (how == "by minimising")
            TestInput.Minimise(true);
        else
            TestInput.Tap(CloseButton);
        // The close button was tapped just above; the wish for another game follows at once and
        // must give way to the paid match.
        if (how == "for another game")
            Mediator.Raise(new ReplayGame(game));
        AssertPlays();
        Assert.Equal((false, fullPurse - game.GameCost), (IsLobbyOpen, Gems()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_puts_the_app_away_gives_up_his_place(bool isLobbyThere)
    {
        if (isLobbyThere)
        {
            Enter(joinSeconds: 10);
            Reach(Moment.OpponentSeated);
        }

        // Where no lobby is there yet, it opens while the app is already away, so there is no
        // minimising left to react to.
        TestInput.Minimise(true);
        if (!isLobbyThere)
            Enter();
        Pass(6);
        TestInput.Minimise(false);
        Pass(1);
        AssertOut();
    }

    [Fact]
    public void Whoever_closes_the_window_gives_up_his_place()
    {
        // Ten seconds between opponents keep the last seat free, so the entry is still unpaid when
        // the app quits.
        Enter(joinSeconds: 10);
        Reach(Moment.OpponentSeated);
        Application.Quit();
        // The app has no more frames in which to say so.
        Assert.True(SpinWait.SpinUntil(() => Matches() == "[]", 10_000));
    }

    [Theory]
    [InlineData(10, 2)]
    // The last seat is taken long before he is back.
    [InlineData(1, 8)]
    public void Whoever_leaves_without_a_connection_does_not_come_back_with_it(int joinSeconds, int awaySeconds)
    {
        Enter(joinSeconds);
        Reach(Moment.Joined);
        Do("cut-socket", awaySeconds);
        // Tapping only after the notice makes sure that the app knows of the loss, and the leave
        // cannot simply be sent.
        Until(() => IsSeen("Connection trouble"));
        TestInput.Tap(CloseButton);
        Pass(15);
        AssertOut();
        Assert.Equal(["Matchmaking"], opened);
    }

    [Fact]
    public void A_lobby_that_was_left_before_it_was_connected_does_not_fail_the_next_one()
    {
        // The connection stays away through both lobbies, so neither can get on and only their
        // waiting times matter.
        Do("cut-socket", seconds: 60);
        Until(() => !IsConnected);
        Enter();
        Pass(5);
        TestInput.Tap(CloseButton);
        Until(() => !IsLobbyOpen);
        Enter();
        // The patience of the first is over now.
        Pass(7);
        // The first lobby was entered 5 + 7 = 12 seconds ago, the second about 7. A time limit
        // left running from the first would show up here as an InfoPopup.
        Assert.Equal(["Matchmaking", "Matchmaking"], opened);
        // Moves the server's clock beyond the cut, so the connection can return without the app
        // waiting a minute.
        Server.Clock.Pass(TimeSpan.FromSeconds(60));
        Until(() => IsConnected);
    }

    [Fact]
    public void What_became_of_the_money_without_a_connection_is_seen_with_the_next_one()
    {
        Do("cut-socket", seconds: 2);
        Until(() => !IsConnected);
        // Given directly on the server while the app is cut off, so the 5 gems can reach the
        // player model only after the reconnection.
        Server.Get<Wallet>().Give(PlayerId, "prize", Wallet.Gems, 5);
        Until(() => Services.Resolve<IPlayerModel>().Balance!.Gems == fullPurse + 5);
    }

    [Fact]
    public void A_failure_after_the_payment_is_told_once_and_the_match_goes_on()
    {
        Enter();
        Reach(Moment.MachineAssigned);
        Do("exception", @event: "gateway:exception");
        Hear(() => hasBadNews);
        // He reads it when the next machine is there already.
        Until(() => stage.Seen.Count > 2);
        Pass(1);
        Dismiss();
        AssertPlays();
        Assert.Equal(["Matchmaking", "InfoPopup", "Matchmaking"], opened);
        // Only the first four calls are compared; what the stage is asked after the arena is left
        // open.
        Assert.Equal(["machine", "gone", "machine", "arena"], stage.Seen.Take(4));
    }

    [Fact]
    public void Whoever_still_reads_something_when_his_machine_comes_plays_all_the_same()
    {
        Enter();
        Reach(Moment.Paid);
        // Puts an unrelated message over the lobby before the machine comes; the machine has to
        // wait beneath it and still be playable after the dismissal.
        Mediator.Raise(new ShowInfoExternal("A word"));
        Reach(Moment.MachineAssigned);
        Pass(1);
        Dismiss();
        AssertPlays();
    }

    [Fact]
    public void A_match_that_was_lost_while_its_prize_was_shown_leaves_the_next_one_alone()
    {
        Enter();
        // The prize panel is on top only for a while, so the machine has to be lost right here to
        // hit that moment.
        Until(() => Top is ARewardArenaPanel);
        Do("machine-unavailable");
        Until(() => Top is InfoPanelView);
        Pass(1);
        Dismiss();
        Pass(1);
        Assert.IsType<MenuRotator>(Top);
        Enter();
        AssertPlays();
    }

    [Fact]
    public void Nobody_is_taught_over_a_match()
    {
        Switch(new
        {
            players = new Dictionary<string, object> { [PlayerId] = new { level = 2 } },
            faults = new[] { new { on = "POST /api/ftue", delayMs = 3000 } },
        });
        // The level was changed on the server after the login, so the player data has to be
        // fetched again before the menu opens.
        Answer(Services.Resolve<IPlayerManager>().SetPlayerData());
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel)));
        // Half a second starts the tutorial request and stays well within its delay of 3 seconds,
        // so its answer comes when the lobby is already there.
        Pass(0.5);
        Enter();
        Until(() => startedMatch is not null);
        Do("end-match");
        Until(() => Top is ResultsPanel);
        Services.Resolve<INavigationManager>().OnBackPressed();
        // The tutorial is put off, not dropped: it appears once the results are closed.
        Until(() => Top is SceneTutorialController);
    }

    [Fact]
    public void A_match_on_another_device_leaves_the_home_screen_alone()
    {
        PlayElsewhere();
        var isKnown = false;
        // Subscribed before the cut, because the state that names the other match comes with the
        // new connection.
        Mediator.Subscribe<MatchStateReceived>(state => isKnown = state.ReconnectRequired);
        Do("cut-socket", seconds: 1);
        Until(() => isKnown);
        Pass(1);
        Assert.IsType<MenuRotator>(Top);
        Assert.Empty(stage.Seen);
    }

    [Fact]
    public void An_entry_ends_with_the_session()
    {
        // Called for the game that it stores, which ReplayGame needs; no lobby is opened by it.
        Pay();
        Switch(new { faults = new[] { new { on = "POST /api/games/gem-entries", delayMs = 3000 } } });
        Mediator.Raise(new ReplayGame(game));
        // After 1 second the entry request is still on its way, as its answer takes 3. The 5
        // seconds after the logout let that answer arrive, and it must open nothing.
        Pass(1);
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        Pass(5);
        Assert.Equal(("MainMenu", 0), (Top.BusinessName, opened.Count));
    }

    [Fact]
    public void An_end_that_came_while_the_connection_was_lost_is_heard_of_afterwards()
    {
        Enter();
        Reach(Moment.MachineAssigned);
        Do("cut-socket", seconds: 60);
        // Hear lets no app time pass, so the lobby does not grow older while the loss is noticed.
        Hear(() => !IsConnected);
        Do("abort-queue");
        // Waits until the server has dropped the match before the connection returns; otherwise
        // the end could still be heard live.
        Until(() => Matches() == "[]");
        Server.Clock.Pass(TimeSpan.FromSeconds(60));
        Until(() => !IsLobbyOpen);
        Pass(1);
        AssertOut();
        Assert.Equal(["Matchmaking", "InfoPopup"], opened);
    }

    [Theory]
    [InlineData("abort-queue", Moment.OpponentSeated)]
    [InlineData("abort-queue", Moment.MachineAssigned)]
    [InlineData("abort-queue", Moment.Arena)]
    [InlineData("machine-unavailable", Moment.Paid)]
    [InlineData("machine-unavailable", Moment.MachineAssigned)]
    public void A_match_that_cannot_be_gives_the_money_back_and_says_so_once(string end, Moment moment)
    {
        Enter();
        Reach(moment);
        Do(end);
        Hear(() => hasBadNews);
        Until(() => !IsLobbyOpen);
        // Five more seconds give a second message or a late reopening the time to show itself in
        // the list.
        Pass(5);
        AssertOut();
        Assert.Equal(["Matchmaking", "InfoPopup"], opened);
        AssertTold(LocKeys.Match.CalledOff);
        AssertTold(LocKeys.Match.EntryBack);
    }

    [Theory]
    [InlineData(Moment.OpponentSeated)]
    [InlineData(Moment.Arena)]
    public void Who_plays_on_with_another_device_is_told_on_the_first_one(Moment moment)
    {
        Enter();
        Reach(moment);
        // The second device enters while this one is still in its lobby; the popup has to come
        // within 5 seconds.
        Outside(() => Elsewhere.EnterAsync("gems-rush", 2000));
        Until(() => !IsLobbyOpen && opened.Contains("InfoPopup"), 5);
        AssertTold(LocKeys.Match.PlaysElsewhere);
        Assert.Equal(["Matchmaking", "InfoPopup"], opened);
        Pass(1);
    }

    [Fact]
    public void Nobody_confirms_a_match_of_another_queue()
    {
        Enter();
        Until(() => startedMatch is not null);
        var confirmed = new List<string>();
        // The foreign queue is asked about first. Were it confirmed too, "another" would be
        // expected ahead of the own id in the list.
        foreach (var queue in new[] { "another", queueId })
            Server.Get<Lines>().Ask(PlayerId, "match:confirm:ready", () => confirmed.Add(queue), new { queueId = queue });
        Until(() => confirmed.Count > 0);
        Assert.Equal([queueId], confirmed);
    }

    [Fact]
    public void Two_players_meet_and_are_strangers_until_the_reveal()
    {
        // Without the server's own opponents the only other seat belongs to the player started
        // below, so the seat counts are exact.
        Switch(new { opponents = 0 });
        Enter();
        Reach(Moment.Joined);
        var other = Outside(() => TestPlayer.StartAsync(Server));
        // A name is no markup.
        const string name = "<u>Stranger";
        Outside(() => other.App.CallAsync("PATCH", "/api/profile/update", new { nickname = "<u>Stranger" }));

        // This local hides the field of the same name: it is the other player's place, needed to
        // let him leave again.
        var queueId = Outside(() => other.EnterAsync(game.GameConfigId!, game.Stake));
        Until(() => Seats() == 2);
        Outside(() => other.SayAsync("queue:leave", new { queueId }));
        // Back to one seat, the player himself. The second entry then shows that a seat given up
        // can be taken again.
        Until(() => Seats() == 1);

        Outside(() => other.EnterAsync(game.GameConfigId!, game.Stake));
        Reach(Moment.Paid);
        // Once paid, the rival is there under a neutral label. His name appears later, with its
        // "<u>" as plain characters.
        Assert.True(IsSeen("Opponent 1") && !IsSeen(name));
        Until(() => IsSeen(name));
        Until(() => startedMatch is not null);
        Leave(other);
    }

    [Fact]
    public void Nothing_is_promised_while_no_machine_is_free()
    {
        Switch(new { machines = 0 });
        Enter();
        Until(() => IsSeen("waiting for machine..."));
        // Meanwhile the app connects anew, in case it has missed something.
        var losses = 0;
        // Counts only the losses that the game is told of; the reconnection within the next 25
        // seconds must not be among them.
        news.OnDisconnected += () => losses++;
        Pass(25);
        Assert.Equal(0, losses);
        Assert.True(IsSeen("waiting for machine..."));
        Switch(new { machines = 3 });
        Until(() => startedMatch is not null);
    }

    [Fact]
    public void A_word_of_the_queue_that_comes_after_the_payment_opens_no_way_out()
    {
        Switch(new { machines = 0 });
        Enter();
        Until(() => IsSeen("waiting for machine..."));
        Server.Get<Lines>().Send(PlayerId, "queue:update", new { queueId, players = Array.Empty<object>() });
        // The empty list leaves only the player himself seated, which proves that the late update
        // was taken in before the button is checked.
        Until(() => Seats() == 1);
        Assert.False(CloseButton.Object.IsActiveInScene);
    }

    [Theory]
    [InlineData("queue:machines:assigned")]
    [InlineData("match:confirm:ready")]
    public void A_machine_of_which_the_app_has_not_heard_is_asked_for(string lost)
    {
        // Only the first message is lost, so an app that asks again gets its answer. Each of the
        // two messages is tried alone.
        Switch(new { faults = new[] { new { on = lost, times = 1, hang = true } } });
        Enter();
        Reach(Moment.Paid);
        Until(() => stage.Seen.Contains("arena"), 30);
        Until(() => startedMatch is not null);
        Assert.Equal(["machine", "arena"], stage.Seen);
    }

    [Fact]
    public void Nobody_is_revealed_by_a_lobby_that_is_over()
    {
        // Only the last word of the first queue comes through: the seats are filled all the same.
        Switch(new { faults = new[] { new { on = "queue:update", times = 3, hang = true } } });
        Enter();
        Reach(Moment.Paid);
        // The second opponent still shows his neutral label, so the reveal is pending when the
        // queue is aborted.
        Until(() => IsSeen("Opponent 2"));
        Do("abort-queue");
        Until(() => !IsLobbyOpen);

        // The faults are lifted first, or they could still swallow the updates of the second
        // lobby.
        Switch(new { faults = Array.Empty<object>() });
        Enter(joinSeconds: 30);
        var other = Outside(() => TestPlayer.StartAsync(Server));
        Outside(() => other.EnterAsync(game.GameConfigId!, game.Stake));
        Reach(Moment.OpponentSeated);
        // Long enough for a reveal left over from the first lobby to strike, while 30 seconds
        // between opponents keep the new one unfilled.
        Pass(8);
        Assert.True(IsSeen("Opponent 1"));
        Leave(other);
    }

    [Fact]
    public void A_picture_that_comes_late_betrays_nobody()
    {
        var picture = new TaskCompletionSource<Sprite?>();
        var profile = new ProfileModel { Avatar = new() { Path = "fox" } };
        profile.SetAvatarSpriteDelegate((_, _) => picture.Task);
        var player = new PlayerModel();
        player.SetProfileModel(profile);
        var seat = SearchingPlayerSection.Create(Scene.FindFirst<MatchmakingView>()!.Object, 1);
        // The open setup asks for the picture, then the anonymous one hides the player while that
        // request is still unanswered.
        seat.Setup(player);
        seat.SetupAnonymous(player);

        var hidden = Pictures();
        picture.SetResult(Build.Art("avatar-fox"));
        // One frame lets the awaiting code run after the picture has come; without it the
        // comparison would prove nothing.
        Loop.Step();
        Assert.Equal(hidden, Pictures());
        seat.Reveal();
        Loop.Step();
        Assert.NotEqual(hidden, Pictures());

        // Takes a new array at each call, so the earlier one keeps the sprites of its moment.
        Sprite?[] Pictures() => [.. seat.Object.AllInChildren<Image>().Select(image => image.Sprite)];
    }

    [Fact]
    public void An_app_that_starts_again_finds_the_match_that_was_paid_for()
    {
        Pay();
        var rejoin = StartAgain();
        // The catalogue comes at the second try: not before the next frame, however fast the server is.
        Switch(new { faults = new[] { new { on = "GET /api/games", times = 1, status = 503 } } });
        var shown = new TaskCompletionSource();
        Mediator.Raise(new RejoinActiveMatch(rejoin.ConsumeActiveMatch()!, shown));
        // Checked with no frame in between: the lobby is open and "shown" completed when Raise
        // returns, and consuming the match has emptied the rejoin service.
        Assert.True(shown.Task.IsCompleted && IsLobbyOpen && !rejoin.HasActiveMatch);
        // The rest of the game comes with the catalogue.
        Assert.Equal((game.RewardValue, null), (Game().RewardValue, Game().GameConfigId));
        Until(() => startedMatch is not null);
        Assert.Equal(["machine", "arena"], stage.Seen);
        Assert.Equal((game.RewardValue, game.GameConfigId), (Game().RewardValue, Game().GameConfigId));

        GameModel Game() => Services.Resolve<ILobbyService>().GetGameModel()!;
    }

    [Fact]
    public void An_app_that_starts_again_while_nobody_else_has_come_searches_on_and_can_be_left()
    {
        Switch(new { opponents = 0 });
        Pay();
        var rejoin = StartAgain();
        Mediator.Raise(new RejoinActiveMatch(rejoin.ConsumeActiveMatch()!, new()));
        // An unfilled queue is still unpaid, so the way out has to be offered again after the
        // restart.
        Until(() => CloseButton.Object.IsActiveInScene, 5);
        Reach(Moment.Joined);
        Assert.True(IsSeen(LocalizationService.Get(LocKeys.Match.SearchingForOpponents)));
        TestInput.Tap(CloseButton);
        Until(() => !IsLobbyOpen && Matches() == "[]");
        AssertOut();
    }

    [Fact]
    public void Whoever_has_put_the_app_away_before_it_finds_his_place_again_gives_it_up()
    {
        Switch(new { opponents = 0 });
        Pay();
        var rejoin = StartAgain();
        // Put away before the lobby is restored, so the restored lobby has to find out for itself
        // that nobody is looking.
        TestInput.Minimise(true);
        Mediator.Raise(new RejoinActiveMatch(rejoin.ConsumeActiveMatch()!, new()));
        Until(() => !IsLobbyOpen && Matches() == "[]");
        TestInput.Minimise(false);
        AssertOut();
    }

    [Fact]
    public void A_match_that_ends_while_the_app_still_starts_shows_its_results()
    {
        Enter();
        Until(() => startedMatch is not null);
        var rejoin = StartAgain();
        // The match is deliberately not consumed: it must still be pending when it ends, and be
        // gone once its results are shown.
        Assert.True(rejoin.HasActiveMatch);
        Do("end-match");
        Until(() => Matches() == "[]");
        Pass(1);
        Services.Resolve<MissedResults>().Show();
        Pass(1);
        Assert.IsType<ResultsPanel>(Top);
        Assert.False(rejoin.HasActiveMatch);
    }

    [Fact]
    public void A_match_of_which_too_little_is_told_keeps_nobody_out()
    {
        var rejoin = Services.Resolve<ISessionRejoinService>();
        var firstWord = rejoin.WaitForInitialMatchStateAsync();
        // The status demands a reconnection but the match has nothing except its id. The state
        // still counts as the first word, or the start would wait for ever.
        Server.Get<Lines>().Send(PlayerId, "match:state", new { Status = "RECONNECT_REQUIRED", Match = new { MatchId = "m-1" } });
        Until(() => firstWord.IsCompleted);
        Assert.False(rejoin.HasActiveMatch);
    }

    [Fact]
    public void Maintenance_empties_the_lobbies_of_those_who_have_not_paid()
    {
        Enter(joinSeconds: 10);
        Reach(Moment.OpponentSeated);
        Switch(new { maintenance = new { message = "Back soon", minutes = 5 } });
        Until(() => !IsLobbyOpen);
        Pass(5);
        // Maintenance is lifted before the check, since AssertOut expects the menu or an info
        // panel on top.
        Switch(new { maintenance = (object?)null });
        AssertOut();
    }

    [Theory]
    [InlineData(Moment.MachineAssigned)]
    [InlineData(Moment.Arena)]
    public void Maintenance_pays_back_what_it_calls_off_and_its_own_screen_says_enough(Moment moment)
    {
        Enter();
        Reach(moment);
        Switch(new { maintenance = new { message = "Back soon", minutes = 5 } });
        Until(() => !IsLobbyOpen);
        Pass(5);
        Switch(new { maintenance = (object?)null });
        AssertOut();
        // Unlike an aborted queue, this refund comes without an InfoPopup.
        Assert.Equal(["Matchmaking"], opened);
    }

    protected override void Configure(ContainerBuilder builder)
    {
        base.Configure(builder);
        // Comes after the base registrations, as Autofac resolves a service to the one registered
        // last. The tests read the same single instance that the game calls.
        builder.Single<Stage>();
    }

    /// <param name="joinSeconds">Between one opponent and the next; a good many where something has to happen before the entry is paid.</param>
    void Enter(int joinSeconds = 1)
    {
        // Two values for two opponents, so the seats are full after about twice joinSeconds. Other
        // settings made before, such as faults, stay as they are.
        Switch(new { joinSeconds = new[] { joinSeconds, joinSeconds } });
        queueId = Pay();
        Mediator.Raise(new OpenCreateLobby(game, queueId, PushMode.InFront));
    }

    /// <summary>The place in the queue.</summary>
    string Pay()
    {
        var endpoints = Services.Resolve<IEndpointResource>();
        // Takes the first game on offer for gems and keeps it, since the tests compute the
        // expected purse from its cost.
        game = Answer(endpoints.GetAvailableGames("GEMS", true, default)).Data!.Games[0];
        return Answer(endpoints.RequestToEnterGame(game, default)).Data!.QueueId!;
    }

    /// <summary>The app has ended and started, and has heard where its player stands.</summary>
    ISessionRejoinService StartAgain()
    {
        // Logging out and in on the same container stands for the restart, so the records of the
        // test live on across it.
        Mediator.Raise(new UserLoggedOut());
        Mediator.Raise(new UserLoggedIn());
        var rejoin = Services.Resolve<ISessionRejoinService>();
        var firstWord = rejoin.WaitForInitialMatchStateAsync();
        Hear(() => firstWord.IsCompleted);
        return rejoin;
    }

    void Reach(Moment moment)
    {
        // The conditions stay true once passed or are watched from the start, so a moment already
        // over ends the wait at once. Paid is read from the purse, not from the screen.
        Until(() => moment switch
        {
            Moment.Joined => Scene.FindFirst<MatchmakingPanel>()!.PanelCanvasGroup.Alpha == 1,
            Moment.OpponentSeated => Seats() > 1,
            Moment.Paid => Gems() < fullPurse,
            Moment.MachineAssigned => stage.Seen.Contains("machine"),
            _ => stage.Seen.Contains("arena"),
        });
    }

    /// <summary>Waits for a word of the server. However late it comes on a busy computer, for the app no time has passed.</summary>
    static void Hear(Func<bool> isHeard) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // A frame of zero length handles what has arrived without moving timers; the limit of 10
        // seconds is real time.
        Loop.Step(0);
        return isHeard();
    }, 10_000));

    /// <summary>
    /// Counts the player himself, so 1 means an empty lobby and 2 the first opponent.
    /// </summary>
    int Seats() => Services.Resolve<ILobbyService>().GetSnapshot().Players.Count;

    /// <summary>
    /// The raw JSON text of the server's matches, so "[]" means that it holds none.
    /// </summary>
    string Matches() => Outside(() => Server.Http.GetFromJsonAsync<JsonElement>("/practice/control")).GetProperty("matches").ToString();

    static bool IsSeen(string text) => Scene.FindFirst<MatchmakingView>()!.Object.AllInChildren<Label>().Any(label => label.Text == text);

    static void Leave(TestPlayer other) => Outside(async () =>
    {
        await other.DisposeAsync();
        return true;
    });

    static void AssertTold(string text) =>
        Assert.Contains(Scene.FindFirst<InfoPanelView>()!.Object.AllInChildren<Label>(), label => label.Text == LocalizationService.Get(text));

    /// <summary>The machine stands before the player and obeys him.</summary>
    void AssertPlays() => Until(() => Top is MachinePanel { Controls.CatchButton.IsUsable: true }, 100);

    static void Dismiss() => TestInput.Tap(Scene.FindFirst<InfoPanelView>()!.Object.InChildren<Button>()!);

    void AssertOut()
    {
        Assert.Equal((false, fullPurse), (IsLobbyOpen, Gems()));
        // The app may learn of the refund later than the purse shows it, so this one is waited
        // for, not asserted at once.
        Until(() => Services.Resolve<IPlayerModel>().Balance!.Gems == fullPurse);
        Assert.Equal("[]", Matches());
        Assert.True(Top is MenuRotator or InfoPanelView, $"{Top.Name} is on top.");
    }

    /// <summary>The real one, which notes what it is asked for.</summary>
    sealed class Stage(MatchStage real) : IMatchStage
    {
        public event Action? Closed
        {
            add => real.Closed += value;
            remove => real.Closed -= value;
        }

        public List<string> Seen { get; } = [];

        public void OpenMachine(MachineStreamModel stream)
        {
            // Noted before the real call, here and below, so the list keeps the order of asking
            // even if one call leads to another.
            Seen.Add("machine");
            real.OpenMachine(stream);
        }

        public Task ShowArena()
        {
            Seen.Add("arena");
            return real.ShowArena();
        }

        public void HandleRejoin(ActiveMatchModel match)
        {
            Seen.Add("rejoin");
            real.HandleRejoin(match);
        }

        public void ForceTeardown()
        {
            Seen.Add("gone");
            real.ForceTeardown();
        }
    }
}
