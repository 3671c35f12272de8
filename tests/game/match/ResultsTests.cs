/*
 * Checks what a player sees when a match ends: standings, prize, experience, a new level and the
 * ways out. The constructor opens the app with a known game and clears the stage, after which most
 * tests raise OpenResultsScreen, often through End, and let frames run. They then read the labels
 * and buttons that are visible in the results and level-up panels. The order of the players is
 * checked on a ResultsPanelController directly, without a panel.
 */
using Autofac;
using Xunit;
using static SampleApp;

namespace Game.Tests.Match;

public class ResultsTests : AppTest
{
    readonly GenericPopup[] popups;

    public ResultsTests()
    {
        popups = [Scene.FindFirst<ResultsPanel>()!, Scene.FindFirst<LevelUpPanel>()!];
        (App.Game.GameConfigId, App.Game.GameCost) = ("game", 500);
        App.Open();
        App.Stage.ForceTeardown();
    }

    /// <summary>
    /// Evaluated anew on each use, so it shows the scene as it is at that moment, and leaves out
    /// the texts of a closed panel.
    /// </summary>
    IEnumerable<string> TextsInView => popups.SelectMany(popup => popup.Object.AllInChildren<Label>()).Where(label => label.Object.IsActiveInScene).Select(label => label.Text);

    bool CanLeave => ButtonOf(LocKeys.Match.Exit) is not null;

    /// <summary>
    /// Higher scores come first, and among equals the player himself, "sample", leads while the
    /// others keep the order given. In the second row "ghost" took no part and is not listed, yet
    /// its 90 keeps the three with 80 from being marked as winners.
    /// </summary>
    [Theory]
    [InlineData("cat 120 1, sample 80 2, robot 80 3", "cat* sample robot", false)]
    [InlineData("cat 80 2, robot 80 2, sample 80 2, ghost 90 1", "sample cat robot", false)]
    [InlineData("cat 90 1, sample 90 1, robot 3 3", "sample* cat* robot", true)]
    [InlineData("robot 0 1, sample 0 1, cat 0 1", "sample* robot* cat*", true)]
    [InlineData("sample 5 1", "sample*", true)]
    // Without the player's own result: as everybody was seen last, and nobody has won.
    [InlineData("", "robot sample cat", false)]
    [InlineData("cat 120 1", "robot sample cat", false)]
    public void Players_stand_by_their_scores_and_winners_stand_out(string standings, string expected, bool hasWon)
    {
        // The robot was last seen with 7 points, which puts it first in the rows without the
        // player's own result.
        Services.Resolve<ILobbyService>().ApplyParticipants([new(new(Robot, 7, 0, [], false))]);
        var controller = new ResultsPanelController(App.Player, Services.Resolve<ILobbyService>());
        controller.ComputeRewards([.. standings.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(one => one.Split(' '))
            .Select(one => new ParticipantSummaryModel(new(one[0], int.Parse(one[1]), int.Parse(one[2]), null, 0)))]);
        Assert.Equal(expected, string.Join(' ', controller.Players.Select(player => player.PlayerModel.PlayerId + (player.CurrentScore >= controller.WinningScore ? "*" : ""))));
        Assert.Equal(hasWon, controller.IsUserWinner);
    }

    [Fact]
    public void The_last_prize_that_is_known_is_shown()
    {
        // PONY is unknown and passed over, so GEMS wins over the earlier CASH. Amounts are in
        // hundredths: 20000 is shown as 200.
        End(xp: 60, prizes: [new("CASH", 500), new("GEMS", 20000), new("PONY", 1)]);
        Run(3);
        foreach (var text in new[] { "YOU WIN!", "200", "GEMS", "+60" })
            Assert.Contains(text, TextsInView);

        var texts = StringDatabase.Instance;
        texts.SelectedLocale = texts.AvailableLocales.First(locale => locale.Code == "de");
        // Copied into a list at once, because the query would otherwise run after the locale is
        // set back.
        var german = TextsInView.ToList();
        // Set back before the checks, so a failed one cannot leave the shared database in German.
        texts.SelectedLocale = texts.AvailableLocales[0];
        Assert.Contains("GEWONNEN!", german);
        Assert.Contains("Dein Preis", german);
    }

    [Fact]
    public void A_match_without_a_word_about_the_player_still_ends()
    {
        Mediator.Raise(new OpenResultsScreen(App.Game, [], null, PushMode.InFront));
        Run(1);
        Assert.Contains(LocalizationService.Get(LocKeys.Match.NoRewards), TextsInView);
        TestInput.Tap(ButtonOf(LocKeys.Match.Exit)!);
        Run(0.6f);
        Assert.False(CanLeave);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_level_is_seen_before_the_player_goes_on_however_slow_the_back_end_is(bool answers)
    {
        // The balances never arrive in this case, and the level-up panel must come all the same.
        if (!answers)
            App.BackEnd.Hangs("GET /api/profile/balances");
        End(xp: 700, progression: new(new(new(12, 620, 1000, null), new(14, 50, 500, null), [new(13, 400, null), new(14, 500, null)])));
        Run(1);
        // The results hold back their exit until the new level has been seen and confirmed.
        Assert.False(CanLeave);
        Run(8);
        Assert.Contains("14", TextsInView);
        TestInput.Tap(ButtonOf(LocKeys.Shared.Ok)!);
        Run(0.6f);
        Assert.True(CanLeave);
    }

    [Fact]
    public void A_new_level_is_not_told_to_whoever_comes_after_the_player()
    {
        End(xp: 700, progression: new(new(new(12, 620, 1000, null), new(14, 50, 500, null), [new(13, 400, null), new(14, 500, null)])));
        Run(1);
        // The sign-out falls between the results and the level-up panel, which the test above
        // finds open after the same 8 seconds.
        Mediator.Raise(new UserLoggedOut());
        Run(8);
        Assert.False(Scene.FindFirst<LevelUpPanel>()!.IsOpen);
    }

    [Theory]
    [InlineData("game")]
    // Missed results know nothing of the game.
    [InlineData(null)]
    public void The_same_game_can_be_played_again_where_it_is_known(string? game)
    {
        var replayed = new List<string?>();
        Mediator.Subscribe<ReplayGame>(message => replayed.Add(message.Model.GameConfigId));
        Services.Resolve<ILobbyService>().SetGameModel(new GameModel { GameConfigId = game, CurrencyCode = "GEMS", GameCost = 2000 });
        End(xp: 0);
        Run(1);
        // The price stands on the button for another game, 2000 hundredths as 20. Without a game
        // id there is no such button, so the tap below falls back to the exit and nothing is
        // replayed.
        Assert.Equal(game is not null, TextsInView.Contains("20"));
        TestInput.Tap(ButtonOf(LocKeys.Match.PlayAgain) ?? ButtonOf(LocKeys.Match.Exit)!);
        Run(0.6f);
        Assert.Equal(game is null ? [] : [game], replayed);
        Assert.False(CanLeave);
    }

    [Fact]
    public void Opponents_without_a_name_are_told_apart()
    {
        App.Opponents = [(Cat, ""), (Robot, "")];
        // Opened again, since the constructor opened the app before these opponents were set.
        App.Open();
        Mediator.Raise(new OpenResultsScreen(App.Game, [new(new(Cat, 9, 1, null, 0)), new(new(Own, 5, 2, null, 0)), new(new(Robot, 1, 3, null, 0))], null, PushMode.InFront));
        Run(1);
        // The player stands between the two and takes no number. Sorting makes the check
        // independent of the order on the screen.
        Assert.Equal(["Opponent 1", "Opponent 2"], TextsInView.Where(text => text.StartsWith("Opponent")).Order());
    }

    /// <summary>
    /// The player is alone in the standings and first, so he has won.
    /// </summary>
    void End(int xp, List<ResultPrizeDto?>? prizes = null, LevelProgressionModel? progression = null) =>
        Mediator.Raise(new OpenResultsScreen(App.Game, [new(new(Own, 9, 1, prizes, xp))], progression, PushMode.InFront));

    /// <summary>
    /// Finds a button by its visible text in the current language. Null means that the button is
    /// not offered, which callers rely on.
    /// </summary>
    Button? ButtonOf(string key) => popups.SelectMany(popup => popup.Object.AllInChildren<Button>()).FirstOrDefault(button =>
        button.Object.IsActiveInScene && button.Object.AllInChildren<Label>().Any(label => label.Text == LocalizationService.Get(key)));
}
