namespace Game.Tutorial;

/// <summary>Explains one thing of the screen after the other: lights it up, says a word about it and waits for a tap anywhere.</summary>
public sealed class TutorialGuide : Component
{
    const float FadeSeconds = 0.25f, FingerWidth = 210, FingerHeight = 230, RoomForPill = 240;

    CutoutScreen cutout = null!;
    HintsPopUp hint = null!;
    CanvasGroup words = null!, wayOn = null!;
    Tag pill = null!;
    Image finger = null!;
    Button anywhere = null!;

    public static TutorialGuide Create(SceneObject parent) => Build.Group(parent, "Guide").Object.Add<TutorialGuide>(guide =>
    {
        var place = guide.Fill().Object;
        guide.cutout = CutoutScreen.Create(place);
        guide.words = Build.Group(place, "Words").Object.Add<CanvasGroup>(group => group.Alpha = 0).Fill();
        guide.hint = HintsPopUp.Create(guide.words.Object);
        guide.wayOn = Build.Group(guide.words.Object, "Way on").Object.Add<CanvasGroup>(group => group.Alpha = 0).Fill();
        guide.pill = Build.Pill(guide.wayOn.Object);
        guide.finger = Build.Picture(guide.wayOn.Object, "hand").At(0, 0, FingerWidth, FingerHeight, Alignment.MiddleCenter);
        // Over everything, what is lit too: a tap there leads on like any other.
        guide.anywhere = Build.Group(place, "Anywhere").Object.Add<Button>(button => button.Interactable = false).Fill();
        guide.anywhere.Object.Add<Image>(surface => surface.Color = Color.Clear);
    });

    /// <summary>Ends after the tap.</summary>
    /// <param name="key">What is said.</param>
    /// <param name="wayOnKey">What the tap does.</param>
    /// <param name="pause">Seconds to read before a tap leads on.</param>
    /// <param name="withFinger">Shows where this thing is pressed another time.</param>
    public async Task Explain(string key, string wayOnKey, float pause, bool withFinger, CancellationToken token, params IReadOnlyList<RectTransform> things)
    {
        cutout.Show(10, things);
        hint.Show(LocalizationService.Get(key), cutout.Hole, withFinger ? RoomForPill + FingerHeight + 80 : RoomForPill);
        PlaceWayOn(wayOnKey, withFinger);
        await words.FadeTo(1, FadeSeconds).End(token);
        if (pause > 0)
            await Wait.Seconds(pause, token);
        await wayOn.FadeTo(1, FadeSeconds).End(token);
        anywhere.Interactable = true;
        await anywhere.NextClick(token);
        anywhere.Interactable = false;
        await words.FadeTo(0, FadeSeconds).End(token);
        wayOn.Alpha = 0;
    }

    void PlaceWayOn(string key, bool withFinger)
    {
        var (screen, paper, hole) = (Transform.Rect, hint.Transform, cutout.Hole);
        pill.Text.Says(key);
        var foot = paper.LocalPosition.Y - paper.Rect.Height / 2;
        pill.At(0, screen.YMax - foot + 58, pill.Transform.Rect.Width, pill.Transform.Rect.Height, Alignment.UpperCenter);
        finger.Object.IsActive = withFinger;
        // It touches the edge of the thing, so that its face stays readable.
        var isBelow = hole.Center.Y > 0;
        finger.Transform.AnchoredPosition = new(hole.Center.X - 20, isBelow ? hole.YMin - 20 - FingerHeight / 2 : hole.YMax + 20 + FingerHeight / 2);
        finger.Transform.LocalScale = new(1, isBelow ? 1 : -1, 1);
    }
}
