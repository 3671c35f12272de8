/*
 * Shows a fixed page that announces the missions, with a mascot on a rope, a text and a title
 * band. JourneyInstaller creates it once per scene, and from then on it waits for OpenMissions,
 * which the missions card raises.
 */
namespace Game.Profile;

public readonly record struct OpenMissions(PushMode PushMode) : IScreenSort;

/// <summary>Says that missions are on their way.</summary>
public sealed class MissionsJourneyPanel : ScreenView
{
    public override string BusinessName => "Missions";

    public static MissionsJourneyPanel Create()
    {
        var panel = New<MissionsJourneyPanel>(PopupKind.Page);
        var place = panel.PanelCanvasGroup.Object;
        Build.Backdrop(place);
        Build.Box(place, Boxes.Glow(Color.Hex(0xB38CFF)), "Glow").At(0, 10, 700, 700, Alignment.MiddleCenter);
        // The mascot hangs from the head of the screen, however far that is.
        var rope = Build.Rope(place).Transform;
        (rope.AnchorMin, rope.AnchorMax, rope.OffsetMin, rope.OffsetMax) = (new(0.5f), new(0.5f, 1), new(-12, 270), new(12, 0));
        // Half the height of 583 is about 291, so the picture's top passes the rope's foot at 270
        // above the middle and the two overlap; move or resize them together.
        Build.Picture(place, "mascot-missions").At(0, -9, 420, 583, Alignment.MiddleCenter);
        Build.Reading(place, "", TextStyles.Reading with { Weight = FontWeight.Bold, Size = 50 }, TextAlign.UpperCenter).Says(LocKeys.Journey.MoreComingSoon).At(0, 460, 720, 200, Alignment.MiddleCenter);
        var band = Build.Box(place, Boxes.Band(), "Band").At(0, 0, 1080, 424, Alignment.UpperCenter);
        var title = Build.Row(band.Object, 26).Fill(0, 226);
        Build.Picture(title.Object, "missions", 136);
        Build.Text(title.Object, "", TextStyles.Title).Says(LocKeys.Journey.Missions);
        panel.MenuTopHeader = MenuTopHeader.Create(place, canBeClosed: true);
        return panel;
    }

    /// <summary>
    /// Nothing has to be loaded first, so the message can open the page without the steps that
    /// TrophyRoadPanel takes.
    /// </summary>
    protected override void OnReady() => OpenOn<OpenMissions>();
}
