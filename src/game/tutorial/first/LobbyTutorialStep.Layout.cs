/*
 * Builds the lobby step's screen: a backdrop, the matchmaking view without its close button, and
 * the skip button. The skip button starts inactive because SkipAsync brings it up after a delay;
 * Prepare gives the view its first lobby.
 */
namespace Game.Tutorial;

public sealed partial class LobbyTutorialStep
{
    MatchmakingView searchingView = null!;
    Button skipButton = null!;

    public static Template<ATutorialStep> Template { get; } = new("LobbyTutorialStep", () =>
    {
        var step = New<LobbyTutorialStep>();
        Build.Backdrop(step.Object);
        step.searchingView = MatchmakingView.Create(step.Object);
        step.searchingView.SetCloseButtonVisible(false);
        step.searchingView.ShowGame(new GameModel());
        step.skipButton = Build.Button(step.Object, "", Tone.Blue, ButtonSize.Medium);
        step.skipButton.At(48, 52, 250, 96, Alignment.UpperRight).Says(LocKeys.Tutorial.Skip);
        step.skipButton.Object.IsActive = false;
        return step;
    });
}
