/// <summary>The lobby, from the first seat to the last word.</summary>
static class Lobby
{
    public static void Alone(SceneObject page) => Open(page, 0);

    public static void OneOpponent(SceneObject page) => Open(page, 1);

    public static void Full(SceneObject page) => Open(page, 2);

    public static void Ready(SceneObject page) => Open(page, 2, view =>
    {
        view.SetCloseButtonVisible(false);
        view.EndSearch();
    });

    public static void Revealed(SceneObject page) => Open(page, 2, view =>
    {
        view.SetCloseButtonVisible(false);
        view.EndSearch();
        // The action cannot be awaited, so the sequence runs on by itself. Its waits end with the
        // view, whose Destroyed token they are given.
        Start().Forget();

        async Task Start()
        {
            // Awaited, so the text and the countdown come only after the seats are revealed.
            await view.RevealAllSectionsAsync(2200, view.Object.Destroyed);
            view.UpdateTimerText(true, LocalizationService.Get(LocKeys.Match.Starting));
            await view.CountDownAsync(6, view.Object.Destroyed);
        }
    });

    /// <summary>
    /// The search ends with one opponent, so the third seat stays without a player.
    /// </summary>
    public static void WaitingForMachine(SceneObject page) => Open(page, 1, view =>
    {
        view.SetCloseButtonVisible(false);
        view.EndSearch();
        view.UpdateTimerText(true, LocalizationService.Get(LocKeys.Match.WaitingForMachine));
    });

    /// <summary>
    /// Takes 0 to 2 opponents: there are three players, and the first of them is the one who looks
    /// on. A third opponent would reach past the array.
    /// </summary>
    static void Open(SceneObject page, int opponents, Action<MatchmakingView>? then = null)
    {
        // The seats have to be at rest when the picture is taken.
        Clock.Scale = 1.5f;
        Build.Backdrop(page);
        var view = MatchmakingView.Create(page);
        view.ShowGame(new GameModel { DisplayName = "Gold Rush", CurrencyCode = "CASH", RewardValue = 2500, GrabCount = 5, Timer = 60 });
        var players = new[] { Player("PixelFox", "fox", 12, 0.58), Player("WWWWWWWWWWWW", "robot", 99, 0.375), Player("Mo", "frog", 1, 0) };
        view.UpdateTimerText(false, "");
        // The seats start from below a screen whose size is known only when it stands.
        Loop.Post(() =>
        {
            // Seat 0 is filled here through the lobby. The loop then gives each opponent the seat
            // of the same index in players.
            view.ResetView(new GameLobby(0, [new(players[0], 5, 0)]));
            for (var seat = 1; seat <= opponents; seat++)
            {
                view.SetupAnonymousSection(seat, players[seat]);
                // Not awaited, so the seats come in together and not one after another.
                view.LoadSectionAnimationAsync(seat).Forget();
            }

            // Runs when the opponents are set up, though their animations may still be under way.
            then?.Invoke(view);
        });
    }

    static PlayerModel Player(string name, string avatar, int level, double rate)
    {
        // The cast drops the fraction: a rate of 0.375 gives 37 games. The name also serves as the
        // id, so names have to differ.
        var profile = new ProfileModel { PlayerId = name, Nickname = name, Avatar = new() { Path = avatar }, Border = new() { Path = "default" }, Games = (int)(rate * 100), Rate = rate };
        // The picture comes from the gallery's own art in a task that is already complete, so it
        // needs no loading. A path such as "fox" becomes "avatar-fox".
        profile.SetAvatarSpriteDelegate((path, _) => Task.FromResult(Build.Art("avatar-" + path)));
        profile.SetBorderSpriteDelegate((path, _) => Task.FromResult(Build.Art("border-" + path)));
        var player = new PlayerModel();
        player.SetProfileModel(profile);
        player.SetLevelModel(new PlayerLevelModel { CurrentLevel = level });
        return player;
    }
}
