/*
 * Puts an app on a gallery page and shows it the end of a match, with the standings that each
 * public method writes out. All of them go through Show, which adds the SampleApp at once and
 * posts the rest to the loop. There the game is set, the caller's change is applied, the item
 * names are filled in, the match is opened and OpenResultsScreen is raised. One makes a single
 * standing; scores and positions are taken as given, and nothing here works one out from the
 * other.
 */
using Autofac;

/// <summary>The end of a match, in every way that it can end.</summary>
static class Results
{
    public static void WonCash(SceneObject page) => Show(page, [One(SampleApp.Own, 85, 1, ("CASH", 2500)), One(SampleApp.Cat, 70, 2), One(SampleApp.Robot, 40, 3)]);

    /// <summary>
    /// A seven-digit prize, beside two players who share a score of 0 but hold positions 2 and 3.
    /// </summary>
    public static void WonGems(SceneObject page) => Show(page, [One(SampleApp.Own, 9, 1, ("GEMS", 1250000)), One(SampleApp.Cat, 0, 2), One(SampleApp.Robot, 0, 3)]);

    /// <summary>
    /// The player and the robot both have 40 points, yet stand second and third: only the position
    /// argument ranks them.
    /// </summary>
    public static void Lost(SceneObject page) => Show(page, [One(SampleApp.Cat, 85, 1), One(SampleApp.Own, 40, 2), One(SampleApp.Robot, 40, 3)]);

    public static void Nothing(SceneObject page) => Show(page, [One(SampleApp.Cat, 85, 1), One(SampleApp.Robot, 70, 2), One(SampleApp.Own, 0, 3)], xp: 0);

    /// <summary>
    /// Two players share position 1 and the prize. Opponents is cut to the cat so that the match
    /// holds the same two players as the standings, here with a name of twelve wide letters.
    /// </summary>
    public static void Tie(SceneObject page) => Show(page, [One(SampleApp.Cat, 85, 1, ("CASH", 1250)), One(SampleApp.Own, 85, 1, ("CASH", 1250))],
        change: match => match.Opponents = [(SampleApp.Cat, "WWWWWWWWWWWW")]);

    public static void TieOfThree(SceneObject page) => Show(page, [One(SampleApp.Cat, 85, 1, ("CASH", 900)), One(SampleApp.Own, 85, 1, ("CASH", 900)), One(SampleApp.Robot, 85, 1, ("CASH", 900))]);

    public static void Nameless(SceneObject page) => Show(page, [One(SampleApp.Own, 85, 1, ("NEXT_GRAB_MULTIPLIER", 2)), One(SampleApp.Cat, 70, 2), One(SampleApp.Robot, 40, 3)],
        change: match => match.Opponents = [(SampleApp.Cat, ""), (SampleApp.Robot, "Bolt_77")]);

    public static void NoStandings(SceneObject page) => Show(page, []);

    /// <summary>Seen at the next start of the app, which knows no more than who has won.</summary>
    public static void Missed(SceneObject page) => Show(page, [One(SampleApp.Cat, 14, 1), One(SampleApp.Robot, 4, 2), One(SampleApp.Own, 0, 3)],
        change: match => (match.Opponents, match.Game.GameConfigId) = ([(SampleApp.Cat, ""), (SampleApp.Robot, "")], null));

    public static void TopLevel(SceneObject page) => Show(page, [One(SampleApp.Own, 85, 1, ("CASH", 2500)), One(SampleApp.Cat, 70, 2), One(SampleApp.Robot, 40, 3)],
        change: match =>
        {
            // The level goes into the back end before RefreshPlayer is called.
            match.BackEnd.Level(30, 0, 0);
            match.RefreshPlayer();
        });

    /// <summary>No buttons yet: the new level comes first, as soon as the back end has answered.</summary>
    public static void LevelUpDue(SceneObject page) => Show(page, [One(SampleApp.Own, 85, 1, ("CASH", 2500)), One(SampleApp.Cat, 70, 2), One(SampleApp.Robot, 40, 3)],
        xp: 700, progression: LevelUp.Progression((12, 620), (13, 320, 1200)), change: match => match.BackEnd.Hangs("GET /api/profile/balances"));

    /// <summary>
    /// No experience is given here, because Show writes its own xp over each standing.
    /// </summary>
    static ParticipantSummaryDto One(string player, int score, int position, params (string Code, int Quantity)[] prizes) =>
        new(player, score, position, [.. prizes.Select(prize => new ResultPrizeDto(prize.Code, prize.Quantity))], 0);

    static void Show(SceneObject page, ParticipantSummaryDto[] standings, int xp = 120, LevelProgressionModel? progression = null, Action<SampleApp>? change = null)
    {
        var match = page.Add<SampleApp>();
        Loop.Post(() =>
        {
            (match.Game.GameConfigId, match.Game.GameCost) = ("game", 500);
            // Runs after the defaults, so that Missed can set GameConfigId back to null, and
            // before Open, so that changed opponents and back end answers are in place by then.
            change?.Invoke(match);
            match.Container.Resolve<IItemsModel>().Populate(new(new()
            {
                Items = [Name("CASH", "Cash"), Name("GEMS", "Gems"), Name("NEXT_GRAB_MULTIPLIER", "Double grab")],
            }));
            match.Open();
            match.Container.Resolve<ILobbyService>().ApplyParticipants([.. new[] { (SampleApp.Own, 20), (SampleApp.Cat, 30) }.Select(one =>
                new ParticipantMetadataModel(new(one.Item1, one.Item2, 1, [], false)))]);
            // Everyone in the standings gets the same xp; the DTO is copied with it, so the
            // caller's array stays as it was.
            Mediator.Raise(new OpenResultsScreen(match.Game, [.. standings.Select(one => new ParticipantSummaryModel(one with { Xp = xp }))], progression, PushMode.InFront));
            match.Stage.ForceTeardown();
        });

        static PlayerItemDto Name(string code, string name) => new(0, null, new(code, name, null, null, null, null));
    }
}
