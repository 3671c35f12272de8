/*
 * Plays whole matches against a practice server and checks what the player reads afterwards, above
 * all when the end came while he was out of hearing. Do makes something happen on the server, such
 * as ending a match or cutting the line, Until waits for a condition and Pass lets time go by. The
 * order matters: a test decides whether the line is cut before or after the event, and
 * MissedResults.Show is called once the home screen is there.
 */
using System.Net.Http.Json;
using System.Text.Json;
using Autofac;
using Game.Tests.Ui;
using Practice.Sockets;
using Xunit;

namespace Game.Tests.Match;

/// <summary>The app's own screens around a match, with the real practice back end; only the video is left out.</summary>
public sealed class AfterTheMatchTests : OnlineTest
{
    /// <summary>
    /// Short waits for opponents keep the matches quick. The tests need the list of machines, so
    /// the constructor returns only when it has been filled.
    /// </summary>
    public AfterTheMatchTests()
    {
        Assert.True(Answer(Services.Resolve<IPlayerManager>().SetPlayerData()));
        Switch(new { joinSeconds = new[] { 1, 1 } });
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel)));
        Until(() => Scene.FindFirst<GamesCreatorView>()!.ActiveMachines.Count > 0);
    }

    static ResultsPanel Results => Scene.FindFirst<ResultsPanel>()!;

    string? MatchId => Services.Resolve<IMachineController>().CurrentMatchId;

    [Fact]
    public void One_tap_after_the_end_brings_the_next_match()
    {
        var game = Play();
        var first = MatchId;
        // Read after the first entry was paid. What follows is the prize of the first match and
        // the cost of the second, hence reward minus cost.
        var before = Gems();

        Do("end-match");
        Until(() => Results.IsOpen);
        Pass(1);
        Assert.Same(Results, Services.Resolve<NavigationManager>().Top);
        TestInput.Tap(Button(LocKeys.Match.PlayAgain));
        // The id is null between the two matches, so both parts of the condition are needed.
        Until(() => MatchId is not null && MatchId != first, 90);
        Assert.False(Results.IsOpen);
        Assert.Equal(before + game.RewardValue - game.GameCost, Gems());
        Assert.True(Services.Resolve<NavigationManager>().Top is MachinePanel { IsOpen: true });
    }

    [Fact]
    public void Whoever_closed_the_app_in_a_match_learns_at_its_next_start_how_it_ended()
    {
        PlayElsewhere();
        Do("end-match");
        // The match has to be over before the player signs in; otherwise he would hear its end
        // live and nothing would be missed.
        Until(() => Matches() == 0);
        SignIn();
        Pass(1);

        // Behind the splash, until it closes.
        var stack = Services.Resolve<INavigationManager>();
        var splash = Add(PlainPopup.Build(PopupKind.Cover, Floor.SignIn));
        stack.PushAsync(splash, PushMode.InFront, instant: true);
        Services.Resolve<MissedResults>().Show();
        Pass(1);
        stack.CloseAsync(splash, instant: true);
        Pass(3);
        var texts = Results.Object.AllInChildren<Label>().Where(label => label.Object.IsActiveInScene).Select(label => label.Text).ToArray();
        Assert.Contains(LocalizationService.Get(LocKeys.Match.Won), texts);
        Assert.Contains("Opponent 1", texts);
        TestInput.Tap(Button(LocKeys.Match.Exit));
        Until(() => !Results.IsOpen);
        // A result that was read once must not come up a second time.
        Services.Resolve<MissedResults>().Show();
        Assert.False(Results.IsOpen);
    }

    /// <summary>
    /// The news arrives before the home screen asks for it, so it has to be kept until Show.
    /// </summary>
    [Fact]
    public void Whoever_comes_back_to_a_match_that_began_without_him_reads_so()
    {
        SignIn();
        Server.Get<Lines>().Send(PlayerId, "queue:aborted", new { });
        Pass(1);
        Services.Resolve<MissedResults>().Show();
        Until(() => Scene.FindFirst<InfoPanelView>()!.IsOpen, 5);
        Pass(1);
    }

    /// <summary>
    /// "seconds" is how long the line stays cut. The match ends within that time, so nothing can be
    /// read at first, and it has to appear at the latest ten seconds after the line could be back.
    /// </summary>
    [Theory]
    [InlineData("the app starts anew", 12, "end-match", LocKeys.Match.Won)]
    [InlineData("the app starts anew", 12, "abort-queue", LocKeys.Match.EntryBack)]
    [InlineData("the app gives the match up", 100, "end-match", LocKeys.Match.Won)]
    [InlineData("the app gives the match up", 100, "machine-unavailable", LocKeys.Match.EntryBack)]
    [InlineData("the machine is still there", 75, "end-match", LocKeys.Match.Won)]
    public void How_a_match_ended_out_of_hearing_is_read_with_the_next_connection(string meanwhile, int seconds, string end, string read)
    {
        if (meanwhile == "the app starts anew")
        {
            StartWithoutLine(seconds);
        }
        else
        {
            Play();
            Services.Resolve<MissedResults>().Show();
            Do("cut-socket", seconds);
        }

        Do(end);
        // The app has told the player that it gave up. That dialog has to be closed before the
        // real ending can be read.
        if (meanwhile == "the app gives the match up")
            Dismiss(seconds);
        Assert.False(IsRead(read));
        Until(() => IsRead(read), seconds + 10);
    }

    [Fact]
    public void A_result_that_was_lost_without_a_word_comes_again()
    {
        Play();
        var speed = Server.Clock.Speed;
        // With the clock of the server standing still, no time passes for it between the end of
        // the match and the cut.
        Server.Clock.Speed = 0;
        Do("end-match");
        Server.Line.Cut();
        Server.Clock.Speed = speed;
        Pass(30);
        Assert.False(Results.IsOpen);
        Server.Line.Restore();
        Until(() => IsRead(LocKeys.Match.Won));
    }

    [Fact]
    public void Whoever_wants_to_play_on_reads_first_how_his_last_match_ended()
    {
        // Keeps the message as it came, so that the very same one can be sent again below.
        var heard = "";
        Services.Resolve<IPlayerSocketService>().On(SocketEventNames.MatchEnded, payload => heard = payload);
        StartWithoutLine(seconds: 12);
        Do("end-match");
        // The player asks for a new match before the line is back. The result of the last one has
        // to come first and stay in front.
        Enter();
        Until(() => Results.IsOpen);
        Pass(3);
        Assert.Same(Results, Services.Resolve<INavigationManager>().Top);

        // The server is not sure that he has heard it.
        TestInput.Tap(Button(LocKeys.Match.Exit));
        Until(() => !Results.IsOpen);
        // Makes the app doubt its state, and then the old end comes again. It has been read
        // already, so the results must stay closed.
        Services.Resolve<IMatchmakingService>().IsInDoubt = true;
        Server.Get<Lines>().Send(PlayerId, SocketEventNames.MatchEnded, JsonElement.Parse(heard!));
        Pass(1);
        Assert.False(Results.IsOpen);
    }

    [Fact]
    public void Nobody_is_asked_about_his_line_over_his_match()
    {
        // No line is as good as that.
        Current = new(new() { MaxAcceptablePingMs = 1 });
        StartWithoutLine(seconds: 20);
        var question = Scene.FindFirst<ConnectionIssuePopup>()!;
        Enter();
        Until(() => question.IsOpen);
        Until(() => Services.Resolve<INavigationManager>().Top is MachinePanel { Controls.CatchButton.IsUsable: true });
        Pass(1);
        Assert.Equal((false, false), (question.IsOpen, Scene.FindFirst<LoadingSpinner>()!.IsOpen));
    }

    [Fact]
    public void What_could_not_be_heard_of_during_the_results_is_seen_at_home()
    {
        Play();
        // The balance cannot be fetched while the results are open. The fault is lifted just
        // before the player leaves, so only a new request at home can bring the right number.
        Switch(new { faults = new[] { new { on = "GET /api/profile/balances", times = 0, status = 503 } } });
        Do("end-match");
        Until(() => Results.IsOpen);
        Pass(10);
        Switch(new { faults = Array.Empty<object>() });
        TestInput.Tap(Button(LocKeys.Match.Exit));
        var won = Gems();
        Until(() => Services.Resolve<IPlayerModel>().Balance!.Gems == won, 10);
    }

    [Fact]
    public void Whoever_leaves_on_a_dead_line_is_out()
    {
        Play();
        Do("cut-socket", seconds: 8);
        Until(() => !Services.Resolve<IPlayerSocketService>().IsConnected);
        var screen = Scene.FindFirst<MachinePanel>()!;
        TestInput.Tap(screen.Header.Info.SettingsButton);
        Pass(1);
        TestInput.Tap(Label(screen.Object, LocKeys.Machine.LeaveGame));
        Pass(1);
        TestInput.Tap(Scene.FindFirst<QuestionPanelView>()!.Object.AllInChildren<Label>().First(label => label.Text == "YES"));
        Until(() => !screen.IsOpen, 5);
        // Longer than the 8 seconds of the cut, so the line can be back and the server can learn
        // that the player left. The screen must not return, and no match may be left.
        Pass(12);
        Assert.Equal((false, 0), (screen.IsOpen, Matches()));
    }

    [Theory]
    [InlineData("the app starts and connects late")]
    [InlineData("the line fails at the machine")]
    public void A_match_that_goes_on_comes_to_the_front(string after)
    {
        if (after == "the app starts and connects late")
        {
            StartWithoutLine(seconds: 10);
        }
        else
        {
            Play();
            Do("exception", @event: "gateway:exception");
            Dismiss();
        }

        Until(() => Services.Resolve<INavigationManager>().Top is MachinePanel { Controls.CatchButton.IsUsable: true });
    }

    GameModel Play()
    {
        SignIn();
        var game = Enter();
        Until(() => MatchId is not null, 90);
        return game;
    }

    /// <summary>
    /// Only asks for the match; whoever needs it to have begun has to wait for MatchId, as Play
    /// does.
    /// </summary>
    GameModel Enter()
    {
        var game = Answer(Services.Resolve<IEndpointResource>().GetAvailableGames("GEMS", true, default)).Data!.Games[0];
        Mediator.Raise(new ReplayGame(game));
        return game;
    }

    /// <summary>In a match that has begun on this device. The home screen is there before the line is.</summary>
    void StartWithoutLine(int seconds)
    {
        PlayElsewhere();
        // The line is cut before the login, so the app's first attempt to connect fails. The first
        // word on the match state must come all the same, or the start would hang there.
        Do("cut-socket", seconds);
        Mediator.Raise(new UserLoggedIn());
        var firstWord = Services.Resolve<ISessionRejoinService>().WaitForInitialMatchStateAsync();
        Until(() => firstWord.IsCompleted);
        Assert.False(Services.Resolve<IPlayerSocketService>().IsConnected);
        Services.Resolve<MissedResults>().Show();
    }

    /// <summary>Whatever the player is told.</summary>
    void Dismiss(int seconds = 40)
    {
        Until(() => Services.Resolve<INavigationManager>().Top is InfoPanelView, seconds);
        Pass(1);
        TestInput.Tap(Scene.FindFirst<InfoPanelView>()!.Object.InChildren<Button>()!);
    }

    /// <summary>
    /// Counts the matches that the server still runs, whatever the app believes.
    /// </summary>
    int Matches() => Outside(() => Server.Http.GetFromJsonAsync<JsonElement>("/practice/control")).GetProperty("matches").GetArrayLength();

    /// <summary>
    /// An ending may be told by the results or by the info panel, and either will do. A text in a
    /// closed popup does not count.
    /// </summary>
    static bool IsRead(string key) => new GenericPopup[] { Results, Scene.FindFirst<InfoPanelView>()! }.Any(popup =>
        popup.IsOpen && popup.Object.AllInChildren<Label>().Any(label => label.Object.IsActiveInScene && label.Text == LocalizationService.Get(key)));

    static Label Label(SceneObject screen, string key) => screen.AllInChildren<Label>().First(label => label.Text == LocalizationService.Get(key));

    void SignIn()
    {
        Mediator.Raise(new UserLoggedIn());
        Until(() => Services.Resolve<IPlayerSocketService>().IsConnected);
    }

    static Button Button(string key) => Results.Object.AllInChildren<Button>().First(button =>
        button.Object.AllInChildren<Label>().Any(label => label.Text == LocalizationService.Get(key)));
}
