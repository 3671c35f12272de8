/*
 * Builds the trophy road page: the road below, a band with the progress bar and info button above
 * it, and a speech bubble. The fields are filled here, before OnReady uses them.
 */
namespace Game.Profile;

public sealed partial class TrophyRoadPanel
{
    /// <summary>
    /// Serves as the height of the band and as the inset of the road, so the road begins where the
    /// band ends.
    /// </summary>
    const float BandFoot = 426;

    TrophyRoadView view = null!;
    XpProgressBar progressBar = null!;
    Button infoButton = null!;
    SpeechBubble speechBubble = null!;

    public static TrophyRoadPanel Create()
    {
        var panel = New<TrophyRoadPanel>(PopupKind.Page);
        var place = panel.PanelCanvasGroup.Object;
        // The rays are wider than the page, which slides in.
        place.Add<Mask>();
        Build.Backdrop(place);
        panel.view = TrophyRoadView.Create(place).Fill(0, BandFoot);
        var band = Build.Box(place, Boxes.Band(), "Band").At(0, 0, 1080, BandFoot, Alignment.UpperCenter).Object;
        panel.progressBar = XpProgressBar.Create(band, 112).At(44, 264, 854, 112);
        panel.infoButton = Build.IconButton(band, "i-info", Tone.Blue).At(40, 272, 96, 96, Alignment.UpperRight);
        panel.MenuTopHeader = MenuTopHeader.Create(place, canBeClosed: true);
        panel.speechBubble = SpeechBubble.Create(place, arrow: 0.9f, width: 620);
        // Hung from the upper right corner: 88 in is the middle of the info button (40 + 48), and
        // 410 down is below the button's foot at 272 + 96 = 368.
        var bubble = panel.speechBubble.Transform;
        (bubble.AnchorMin, bubble.AnchorMax, bubble.AnchoredPosition) = (new(1), new(1), new(-88, -410));
        return panel;
    }
}
