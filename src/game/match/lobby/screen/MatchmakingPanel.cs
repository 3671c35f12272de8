namespace Game.Match;

/// <summary>The lobby. Opens and closes itself as the match that the player gets into demands.</summary>
public sealed partial class MatchmakingPanel : GenericPopup
{
    [Inject] readonly MatchmakingController controller = null!;

    public override string BusinessName => "Matchmaking";

    public override Floor Floor => Floor.Match;

    protected override void OnReady()
    {
        controller.OpenRequested += mode => OpenAsync(mode).Forget();
        controller.CloseRequested += Close;
        Application.Quitting += PutAway;
    }

    protected override void OnPause(bool paused) => controller.HandleApplicationPause(paused);

    protected override void OnDestroy() => Application.Quitting -= PutAway;

    void PutAway() => controller.HandleApplicationPause(true);
}
