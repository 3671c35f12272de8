/*
 * Plays the arena's cards against a practice server and checks what a tap on one leads to: a
 * lobby, an offer panel or a word to the player. The constructor logs in, waits for the socket,
 * opens the arena and its second tab, and returns once nothing is loading. Its subscriptions write
 * what the app raises into one list of strings, in order; Enter waits for that list to grow, and
 * the tests read it.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Match;

public class OnlineArenaTests : OnlineTest
{
    readonly List<string> heard = [];

    public OnlineArenaTests()
    {
        Mediator.Subscribe<OpenCreateLobby>(message => heard.Add($"lobby for {message.Model.GameConfigId}"));
        Mediator.Subscribe<OpenOutOfBalancePanel>(message => heard.Add($"offers for {message.Model.GameConfigId}"));
        Mediator.Subscribe<ShowInfoExternal>(message => heard.Add(message.Info));
        Mediator.Raise(new UserLoggedIn());
        Until(() => Services.Resolve<IPlayerSocketService>().IsConnected);
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel)));
        // Asking for cards as well keeps the wait from ending in a frame where no spinner has
        // opened yet.
        Until(() => Cards.Count > 0 && !IsWaiting);
        TestInput.Tap(Scene.FindFirst<Tabs>()!.All[1].Button);
        Until(() => !IsWaiting);
    }

    static IReadOnlyList<MachineDummyView> Cards => Scene.FindFirst<GamesCreatorView>()!.ActiveMachines;

    static bool IsWaiting =>
        Scene.FindFirst<LoadingSpinner>()!.IsOpen || Scene.FindFirst<ArenaSubPanel>()!.Object.AllInChildren<ClawSpinner>().Any(spinner => spinner.Object.IsActiveInScene);

    [Fact]
    public void A_player_sees_the_games_and_enters_those_that_he_can_pay()
    {
        Assert.All(Cards, card => Assert.Equal(ItemCodes.Gems, card.Model.CurrencyCode));
        // Pictures of the server, not the built-in one that stands in for those that fail.
        Assert.DoesNotContain(Log.Lines, line => line.Message.Contains("Fallback used for [GameCardBackground]"));

        // Nobody is seated before he leaves.
        Switch(new { joinSeconds = new[] { 30, 30 } });
        Enter("gems-warmup");
        Assert.Equal("lobby for gems-warmup", heard[^1]);
        Pass(1);
        // One second has passed of the 30 set above, so he leaves while still unseated.
        TestInput.Tap(Scene.FindFirst<MatchmakingView>()!.Object.InChildren<Button>()!);
        Switch(new { players = new Dictionary<string, object> { [PlayerId] = new { gems = 0 } } });
        Enter("gems-rush");
        // Looks through the whole list, so another message may follow the offer.
        Assert.Contains("offers for gems-rush", heard);
    }

    [Fact]
    public void A_server_that_is_gone_leaves_a_word_and_a_way_on()
    {
        var before = Cards.Count;
        var calls = new[] { "GET /api/games", "POST /api/games/gem-entries" };
        Switch(new { faults = calls.Select(on => new { on, times = 0, status = 503 }) });
        Enter("gems-warmup");
        Assert.Equal(LocalizationService.Get(LocKeys.Shared.EnterGameFailed), heard[^1]);
        Mediator.Raise(default(ForceGamesRefresh));
        Pass(8);
        Assert.Equal((before, false), (Cards.Count, IsWaiting));

        Switch(new { faults = Array.Empty<object>() });
        Enter("gems-warmup");
        Assert.Equal("lobby for gems-warmup", heard[^1]);
    }

    [Fact]
    public void An_entry_whose_answer_was_lost_opens_its_lobby()
    {
        Switch(new { faults = new[] { new { on = "POST /api/games/gem-entries", times = 0, drop = true } } });
        var spinners = 0;
        Mediator.Subscribe<OpenLoadingScreen>(_ => spinners++);
        // Enter would time out here: it waits for a new entry in heard, and this path must add
        // none.
        Cards.First(card => card.Model.GameConfigId == "gems-warmup").PlayAction!();
        Until(() => Scene.FindFirst<MatchmakingPanel>()!.IsOpen);
        Assert.Equal((1, false), (spinners, IsWaiting));
        Assert.Empty(heard);
    }

    void Enter(string game)
    {
        // Counted before the tap, so an answer raised during PlayAction itself is noticed too.
        var count = heard.Count;
        Cards.First(card => card.Model.GameConfigId == game).PlayAction!();
        Until(() => heard.Count > count && !IsWaiting);
    }
}
