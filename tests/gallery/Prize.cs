/// <summary>What the match is played for, from the closed chest to the open one.</summary>
static class Prize
{
    /// <summary>When the gallery takes its picture.</summary>
    const float Taken = Page.FramesToRest / 60f;

    public static void DropsIn(SceneObject page) => Show(page, 0.3f);

    public static void Knocks(SceneObject page) => Show(page, 0.98f);

    public static void Opens(SceneObject page) => Show(page, 1.4f);

    public static void Cash(SceneObject page) => Show(page, 2f);

    public static void Gems(SceneObject page) => Show(page, 2f, match =>
    {
        (match.Game.CurrencyCode, match.Game.RewardValue) = ("GEMS", 250000);
        match.Opponents = [(SampleApp.Cat, "WWWWWWWWWWWW")];
    });

    public static void Wheel(SceneObject page) => Show(page, 2f, match => match.Game.ArenaType = ArenaType.Spinwheel);

    /// <param name="moment">Seconds of the reveal that have gone by when the picture is taken.</param>
    static void Show(SceneObject page, float moment, Action<SampleApp>? change = null)
    {
        var match = page.Add<SampleApp>();
        Loop.Post(() =>
        {
            change?.Invoke(match);
            // The reveal waits for the lobby to close.
            var lobby = Lobby.Create();
            page.Scene!.Add(lobby.Object);
            match.Inject(lobby);
            lobby.NavigationManager.PushAsync(lobby, PushMode.InFront, instant: true).Forget();
            match.Open();
            match.Stage.ShowArena().Forget();
            Tween.After(Taken - moment, () => lobby.NavigationManager.CloseAsync(lobby, instant: true).Forget());
        });
    }

    sealed class Lobby : GenericPopup
    {
        public override string BusinessName => "Matchmaking";

        public override Floor Floor => Floor.Match;

        public static Lobby Create() => New<Lobby>(PopupKind.Cover);
    }
}
