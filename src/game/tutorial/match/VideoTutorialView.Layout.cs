/*
 * Builds the objects of the match screen and keeps those that Init and the playing methods work on
 * later. Create only wires what doesn't depend on a script: texts, players, time and the video's
 * path come with Init, which has to run before anything is played. The order of building counts,
 * since the settings button is moved out of the header only after the guide exists.
 */
namespace Game.Tutorial;

public sealed partial class VideoTutorialView
{
    /// <summary>The app's header stands above the match's own.</summary>
    const float TopHeader = 226;

    StreamView picture = null!;
    VideoPlayer video = null!;
    MachineHeader header = null!;
    PointsTable points = null!;
    ControlPanelView controls = null!;
    Tag attemptsText = null!;
    TutorialMatchStartCountdown countdown = null!;
    TutorialGuide guide = null!;
    Button settingsButton = null!;

    public TutorialTimer Timer { get; private set; } = null!;

    public MachineSettings Settings { get; private set; } = null!;

    public static VideoTutorialView Create(SceneObject parent) => Build.Group(parent, "Match").Object.Add<VideoTutorialView>(view =>
    {
        var place = view.Fill().Object;
        view.picture = StreamView.Create(place);
        view.video = place.Add<VideoPlayer>();
        view.Timer = place.Add<TutorialTimer>();
        view.controls = ControlPanelView.Create(place);
        // Empty until ShowStandings writes the grabs left and places it anew for its width.
        view.attemptsText = Build.Chip(place, "claw", "", 84);
        view.header = MachineHeader.Create(place).Fill(0, TopHeader);
        view.points = PointsTable.Create(view.header.Object);
        // It only shows.
        var resting = Build.Group(place, "Header").Object.Add<CanvasGroup>(group => group.Interactable = false).Fill();
        MenuTopHeader.Create(resting.Object, canBeClosed: false);
        view.countdown = TutorialMatchStartCountdown.Create(place);
        view.guide = TutorialGuide.Create(place);

        // In reach whatever is lit: the player can always leave.
        view.settingsButton = view.header.Info.SettingsButton;
        view.settingsButton.Transform.SetParent(place.Transform, keepPlace: false);
        // Sits at 226 + 42 = 268 from the top, and stays hidden until StartMatchCountdown has
        // ended.
        view.settingsButton.At(44, TopHeader + 42, Alignment.UpperRight).Object.IsActive = false;
        view.Settings = MachineSettings.Create(place);
        view.settingsButton.Clicked += view.Settings.OnShow;
    });
}
