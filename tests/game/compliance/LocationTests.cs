/*
 * Enters cash games against a hosted back end and a simulated phone, and judges each entry by its
 * success, by the location checks written to the log and by the messages shown to the player. The
 * constructor grants the location permissions, loads the player and keeps one game per currency.
 * Each test then changes one condition, such as a server event, a spoiled answer or a phone
 * setting, and enters through Enter or Enters. Enters runs the call to its end, while Enter leaves
 * it pending so that a test can tap on the phone meanwhile.
 */
using Autofac;
using Game.Tests.Match;
using Practice.Hosted;
using Practice.Players;
using Xunit;

namespace Game.Tests.Compliance;

/// <summary>Games for cash, asked for by a player whose whereabouts the back end does not know yet.</summary>
public sealed class LocationTests : OnlineTest
{
    /// <summary>
    /// The fault rows below spoil this call by name. It has to be a constant, because attribute
    /// arguments accept interpolated strings only when all their parts are constant.
    /// </summary>
    const string Validation = "POST /api/geocomply/validations";

    static readonly string[] location = ["android.permission.ACCESS_FINE_LOCATION", "android.permission.ACCESS_COARSE_LOCATION"];

    readonly PlayerCall entry = new();
    readonly IEndpointResource endpoints;
    readonly Dictionary<string, GameModel> games;
    /// <summary>
    /// Collects what the player is told, in order, so a test can demand exactly one message or
    /// none.
    /// </summary>
    readonly List<string> told = [];

    public LocationTests()
    {
        // Granted is the starting point; the tests about permissions overwrite or clear it
        // afterwards.
        Allow(RuntimePermission.Status.Granted);
        Mediator.Subscribe<ShowInfoExternal>(message => told.Add(message.Info));
        Answer(Services.Resolve<IPlayerManager>().SetPlayerData());
        endpoints = Services.Resolve<IEndpointResource>();
        // ToDictionary throws on a repeated key, so DistinctBy first keeps one game for each
        // currency.
        games = Answer(endpoints.GetAvailableGames("", includeFilter: false)).Data!.Games.DistinctBy(game => game.CurrencyCode).ToDictionary(game => game.CurrencyCode!);
    }

    /// <summary>
    /// Counts over the whole log of the test, so a later step has to compare with a count taken
    /// before it.
    /// </summary>
    int Checks => Log.Lines.Count(line => line.Message.Contains("[GeoCheck] GeoCheckResult"));

    [Fact]
    public void One_check_is_enough_until_something_changes()
    {
        Assert.True(Enters("CASH") && Enters("CASH"));
        Assert.Equal(1, Checks);

        HostedEvents.ListenAsync().Forget();
        // The events below reach the app only once it is connected, so wait until the server sees
        // it.
        Until(() => !Server.Get<Apps>().AreGone);
        foreach (var happening in new[] { "ip-changed", "suspicious-activity" })
        {
            Do(happening);
            // Entering before the server has dropped the old location could succeed without a new
            // check, and the count below would be wrong.
            Until(() => !Server.Get<PlayerBook>().Get(PlayerId).IsLocated);
            var before = Checks;
            Assert.True(Enters("CASH"));
            Assert.Equal(before + 1, Checks);
        }

        Assert.Empty(told);
    }

    /// <summary>
    /// Each row pairs a way to fail with the message expected for it. Null stands for an entry that
    /// fails without any message, as with refusal 2302.
    /// </summary>
    [Theory]
    [InlineData("""{"location": {"code": 604}}""", LocKeys.GeoCompliance.OnlyGemsAvailable)]
    // Tried twice, in vain.
    [InlineData("""{"location": {"code": 647}}""", LocKeys.GeoCompliance.SomethingWrong)]
    [InlineData("""{"location": {"code": 699}}""", LocKeys.GeoCompliance.SomethingWrong)]
    [InlineData("""{"location": {"refuse": 2303}}""", LocKeys.GeoCompliance.PermissionDeniedError)]
    [InlineData("""{"location": {"refuse": 2302}}""", null)]
    [InlineData("""{"location": "silent"}""", LocKeys.GeoCompliance.SomethingWrong)]
    [InlineData($$"""{"faults": [{"on": "{{Validation}}", "hang": true}]}""", LocKeys.GeoCompliance.SomethingWrong)]
    [InlineData($$"""{"faults": [{"on": "{{Validation}}", "body": "{\"data\": {\"status\": \"maybe\"} }"}]}""", LocKeys.GeoCompliance.SomethingWrong)]
    public void A_check_that_fails_costs_a_word_and_nothing_else(string switches, string? reason)
    {
        Switch(System.Text.Json.JsonDocument.Parse(switches).RootElement);
        var before = Outside(() => Elsewhere.BalanceAsync("total_cash"));
        var pressed = Clock.Now;
        Assert.False(Enters("CASH"));
        // The silent and hanging rows would never answer by themselves, so this bound shows that
        // the app gives up waiting.
        Assert.InRange(Clock.Now - pressed, 0, 31);
        Assert.Equal(reason is null ? [] : [LocalizationService.Get(reason)], told);
        Assert.Equal(before, Outside(() => Elsewhere.BalanceAsync("total_cash")));
        // The switches are still on here, so a failing check must not stand in the way of a game
        // for gems.
        Assert.True(Enters("GEMS"));
    }

    [Fact]
    public void A_player_may_take_his_time_with_the_phones_question()
    {
        // With no stored answer the phone has to ask, and the entry stays pending until the tap
        // below.
        PhoneSettings.Change(phone => phone.Permissions.Clear());
        var entering = Enter("CASH");
        // This is longer than the 31 allowed for a failing check above, so time spent on the
        // question must not count towards that limit.
        Pass(60);
        Tap("Allow");
        Assert.True(Answer(entering).Success);
        Assert.Empty(told);
    }

    [Theory]
    [InlineData(RuntimePermission.Status.Granted, false)]
    [InlineData(RuntimePermission.Status.Denied, true)]
    [InlineData(RuntimePermission.Status.DeniedPermanently, true)]
    public void Whoever_keeps_his_place_to_himself_learns_what_to_do(RuntimePermission.Status permission, bool isLocationOn)
    {
        Allow(permission);
        PhoneSettings.Change(phone => phone.IsLocationOn = isLocationOn);
        var entering = Enter("CASH");
        if (permission == RuntimePermission.Status.Denied)
            Tap("Don’t allow");
        Assert.False(Answer(entering).Success);
        var advice = LocalizationService.Get(LocKeys.GeoCompliance.PermissionDeniedError);
        // The order matters: the question panel is taken by its index, 1, further down.
        var dialogs = new GenericPopup[] { Scene.FindFirst<InfoPanelView>()!, Scene.FindFirst<QuestionPanelView>()! };
        Until(() => dialogs.Single(dialog => dialog.IsOpen).Object.AllInChildren<Label>().Any(label => label.Text == advice));

        // Each case is put right in its own way: the switch for location, the phone's settings
        // after a permanent refusal, and nothing yet after a plain one, since the phone asks again
        // at the next entry.
        if (!isLocationOn)
            Tap("Turn on");
        else if (permission == RuntimePermission.Status.DeniedPermanently)
        {
            Pass(1);
            TestInput.Tap(dialogs[1].Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == LocalizationService.Get(LocKeys.Shared.OpenSettings)));
            Tap("Location: not allowed");
            Tap("Back");
        }

        entering = Enter("CASH");
        if (permission == RuntimePermission.Status.Denied)
            Tap("Allow");
        Assert.True(Answer(entering).Success);
    }

    [Fact]
    public void Calls_that_are_refused_together_wait_for_one_check()
    {
        var calls = new[] { "GET /api/games", "GET /api/profile", "GET /api/player-level" };
        // Each call is refused once only, so its repetition after the check can succeed.
        Switch(new { faults = calls.Select(on => new { on, times = 1, status = 412, code = 2300 }) });
        // All three are started before any is awaited, so that their refusals overlap.
        var answers = Task.WhenAll(
            Success(endpoints.GetAvailableGames("", includeFilter: false)),
            Success(Services.Resolve<IProfileResource>().GetProfile()),
            Success(Services.Resolve<IProfileResource>().GetPlayerLevel()));
        Assert.All(Answer(answers), Assert.True);
        Assert.Equal(1, Checks);
        Pass(1);
        Assert.False(Scene.FindFirst<LoadingSpinner>()!.IsOpen);

        // Reduces answers of different types to a bool, so that one WhenAll can hold them.
        static async Task<bool> Success<T>(Task<Response<T>> call) => (await call).Success;
    }

    /// <summary>
    /// Works only for a currency that was among the games offered at the start; any other throws on
    /// the lookup.
    /// </summary>
    Task<Response<EnterGameModel>> Enter(string currency) => entry.Ask(limit => endpoints.RequestToEnterGame(games[currency], limit));

    bool Enters(string currency) => Answer(Enter(currency)).Success;

    /// <summary>
    /// Waits for the choice to appear before looking it up again, so it also serves for dialogs
    /// that are still on their way. The choice must carry a button.
    /// </summary>
    void Tap(string choice)
    {
        Until(() => Scene.FindObject(choice) is not null);
        Pass(0.6);
        TestInput.Tap(Scene.FindObject(choice)!.Get<Button>()!);
        Pass(0.1);
    }

    static void Allow(RuntimePermission.Status answer) => PhoneSettings.Change(phone =>
    {
        foreach (var permission in location)
            phone.Permissions[permission] = answer;
    });
}
