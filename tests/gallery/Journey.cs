/// <summary>The road with a reward for every level, and the missions that have yet to come.</summary>
static class Journey
{
    public static void Missions(SceneObject page)
    {
        page.Add<SampleApp>();
        // Posted, so the app has been added and the page is built before the message goes out.
        Loop.Post(() => Mediator.Raise(new OpenMissions(PushMode.InFront)));
    }

    public static void NewPlayer(SceneObject page) => Road(page, 1, 0, xp: 0);

    public static void OneToClaim(SceneObject page) => Road(page, 12, 11);

    /// <summary>
    /// Reached 12 and claimed up to 9 leaves levels 10, 11 and 12. OneToClaim leaves only 12.
    /// </summary>
    public static void SeveralToClaim(SceneObject page) => Road(page, 12, 9);

    public static void Avatar(SceneObject page) => Road(page, 15, 14);

    public static void Frame(SceneObject page) => Road(page, 10, 9);

    public static void AllClaimed(SceneObject page) => Road(page, 14, 14);

    public static void TopLevel(SceneObject page) => Road(page, 30, 28);

    public static void Tooltip(SceneObject page)
    {
        Road(page, 12, 11);
        // The button is known by its object's name. First throws if none has that name when the
        // tap is due.
        Tween.After(1.5f, () => TestInput.Tap(Scene.FindFirst<TrophyRoadPanel>()!.Object.AllInChildren<Button>().First(button => button.Object.Name == "i-info")));
    }

    public static void Claimed(SceneObject page)
    {
        Road(page, 12, 11).BackEnd.Answers("POST /api/level/trophy-road/claim", new { success = true });
        // Claim counts back from the picture: 180 frames at 60 a second are 3 seconds, so this tap
        // comes at 2.05 and the picture 0.95 later.
        Claim(0.95f);
    }

    public static void Refused(SceneObject page)
    {
        Road(page, 12, 11).BackEnd.Refuses("POST /api/level/trophy-road/claim", ApplicationErrorType.TrophyRoadExpired);
        Claim(1.5f);
    }

    /// <summary>Three levels more than the player saw last.</summary>
    public static void Running(SceneObject page)
    {
        // Starts with nothing to claim at level 9, so that the road has been seen at that level
        // before the player moves on.
        var app = Road(page, 9, 9);
        Tween.After(1, () =>
        {
            // Level and road are both changed before the refresh, so it finds level 12 with 10 to
            // 12 unclaimed.
            app.BackEnd.Level(12, 620, 1000);
            app.BackEnd.Road(12, 9);
            app.RefreshPlayer();
        });
        // The second opening, half a second after the refresh; Road has already posted the first.
        Tween.After(1.5f, () => Mediator.Raise(new OpenTrophyRoad(PushMode.InFront)));
    }

    /// <param name="reached">The player's level.</param>
    /// <param name="claimed">Up to this level.</param>
    static SampleApp Road(SceneObject page, int reached, int claimed, int xp = 620)
    {
        // The road of another page is not this player's.
        TrophyRoadSnapshotLoader.Clear(SampleApp.Own);
        var app = page.Add<SampleApp>(made =>
        {
            // Level 30 is the top, so both numbers become 0 whatever xp was passed. Level 12 gets
            // 620 of 1000.
            made.BackEnd.Level(reached, reached == 30 ? 0 : xp, reached == 30 ? 0 : 1000);
            made.BackEnd.Road(reached, claimed);
        });
        // Posted, so the caller can still set answers on the returned app before the road opens.
        Loop.Post(() => Mediator.Raise(new OpenTrophyRoad(PushMode.InFront)));
        return app;
    }

    /// <param name="before">Seconds before the picture is taken.</param>
    static void Claim(float before) => Tween.After(
        Page.FramesToRest / 60f - before, () => TestInput.Tap(Scene.FindFirst<TrophyRoadPanel>()!.Object.AllInChildren<Button>().First(button =>
            button.Object.IsActiveInScene && button.Object.InChildren<Label>()?.Text == LocalizationService.Get(LocKeys.Shared.Claim))));
}
