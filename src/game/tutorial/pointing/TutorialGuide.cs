namespace Game.Tutorial;

/// <summary>Explains one thing of the screen after the other: lights it up, says a word about it and waits for a tap, anywhere or on the thing itself.</summary>
public sealed class TutorialGuide : Component
{
    const float FadeSeconds = 0.25f, FingerWidth = 210, FingerHeight = 230, RoomForPill = 240;

    CutoutScreen cutout = null!;
    HintsPopUp hint = null!;
    CanvasGroup words = null!, wayOn = null!;
    Tag pill = null!;
    TutorialFingerBounce finger = null!;
    Button anywhere = null!;

    // Puts everything beside what is explained, wherever that stands.
    Action? arrange;

    /// <summary>How dark everything else is.</summary>
    public float Dimming { set => cutout.Dimming = value; }

    public static TutorialGuide Create(SceneObject parent) => Build.Group(parent, "Guide").Object.Add<TutorialGuide>(guide =>
    {
        var place = guide.Fill().Object;
        guide.cutout = CutoutScreen.Create(place);
        guide.words = Build.Group(place, "Words").Object.Add<CanvasGroup>(group => group.Alpha = 0).Fill();
        guide.hint = HintsPopUp.Create(guide.words.Object);
        guide.wayOn = Build.Group(guide.words.Object, "Way on").Object.Add<CanvasGroup>(group => group.Alpha = 0).Fill();
        guide.pill = Build.Pill(guide.wayOn.Object);
        guide.finger = Build.Group(guide.wayOn.Object, "Finger").Object.Add<TutorialFingerBounce>().At(0, 0, FingerWidth, FingerHeight, Alignment.MiddleCenter);
        Build.Picture(guide.finger.Object, "hand").Fill();
        // Over everything, what is lit too: a tap there leads on like any other.
        guide.anywhere = Build.Group(place, "Anywhere").Object.Add<Button>(button => button.Interactable = false).Fill();
        guide.anywhere.Object.Add<Image>(surface => surface.Color = Color.Clear);
    });

    /// <summary>Ends after the tap.</summary>
    /// <param name="wayOnKey">What the tap does.</param>
    /// <param name="pause">Seconds to read before a tap leads on.</param>
    /// <param name="withFinger">Shows where this thing is pressed another time.</param>
    public async Task Explain(string text, string wayOnKey, float pause, bool withFinger, CancellationToken token, params IReadOnlyList<RectTransform> things)
    {
        anywhere.Object.IsActive = true;
        Arrange(() =>
        {
            cutout.Show(10, things);
            if (withFinger)
                hint.Show(text, cutout.Hole, RoomForPill + FingerHeight + 80, FingerHeight + 150);
            else
                hint.Show(text, cutout.Hole, RoomForPill);
            PlaceWayOn(wayOnKey, withFinger);
        });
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

    /// <summary>Lights up things that can be pressed now, with a finger on one of them, until it is hidden.</summary>
    public void PointAt(RectTransform thing, string? text, params IReadOnlyList<RectTransform> things)
    {
        Hide();
        Arrange(() =>
        {
            cutout.Show(16, things);
            if (!string.IsNullOrEmpty(text))
                hint.Show(text, cutout.Hole);
            // On the corner, so that its face stays readable.
            Span<Vector3> corners = stackalloc Vector3[4];
            thing.WorldCorners(corners);
            var corner = Transform.ToLocal(corners[3]);
            PlaceFinger(new(corner.X - thing.Rect.Width * 0.15f, corner.Y + thing.Rect.Height * 0.2f), isBelow: true);
        });
        wayOn.Alpha = 1;
        words.FadeTo(1, FadeSeconds);
    }

    public void Hide()
    {
        arrange = null;
        Tween.StopAll(words);
        words.Alpha = wayOn.Alpha = 0;
        hint.Hide();
        cutout.Hide();
        finger.Object.IsActive = pill.Object.IsActive = anywhere.Object.IsActive = anywhere.Interactable = false;
    }

    protected override void OnResized() => arrange?.Invoke();

    void Arrange(Action places)
    {
        arrange = places;
        places();
    }

    void PlaceWayOn(string key, bool withFinger)
    {
        var (screen, paper, hole) = (Transform.Rect, hint.Transform, cutout.Hole);
        pill.Object.IsActive = true;
        pill.Text.Says(key);
        var foot = paper.LocalPosition.Y - paper.Rect.Height / 2;
        // An arrow that points down hangs there.
        var isBelow = hole.Center.Y > 0;
        pill.At(0, screen.YMax - foot + (isBelow ? 58 : 84), pill.Transform.Rect.Width, pill.Transform.Rect.Height, Alignment.UpperCenter);
        if (!withFinger)
        {
            finger.Object.IsActive = false;
            return;
        }

        // It touches the edge of the thing, so that its face stays readable.
        PlaceFinger(new(hole.Center.X - 20, isBelow ? hole.YMin - 20 - FingerHeight / 2 : hole.YMax + 20 + FingerHeight / 2), isBelow);
    }

    // It moves around the place where it wakes.
    void PlaceFinger(Vector2 place, bool isBelow)
    {
        finger.Object.IsActive = false;
        finger.Transform.AnchoredPosition = place;
        finger.Transform.Children[0].LocalScale = new(1, isBelow ? 1 : -1, 1);
        finger.Object.IsActive = true;
    }
}
