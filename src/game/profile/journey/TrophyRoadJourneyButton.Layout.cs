/*
 * Builds the gold trophy road card and the parts that the other half of the class keeps up to
 * date: the progress bar and the red mark.
 */
namespace Game.Profile;

public sealed partial class TrophyRoadJourneyButton
{
    XpProgressBar progressBar = null!;
    Tag mark = null!;

    public static TrophyRoadJourneyButton Create(SceneObject parent)
    {
        var card = RoadLook.Card(parent, isGold: true);
        var button = card.Object.Add<TrophyRoadJourneyButton>();
        Build.Picture(card.Object, "journey-road").At(94, 162, 820, 560);
        Build.Text(card.Object, "", (TextStyles.Black(108) with { LetterSpacing = -0.02f }).Outlined()).Says(LocKeys.Journey.TrophyRoadTitle).At(0, 44, 920, 124, Alignment.UpperCenter);
        var well = Build.Box(card.Object, Boxes.Flat(Palette.Ink.WithAlpha(0.72f), 52), "Progress").At(0, 42, 928, 176, Alignment.LowerCenter);
        // The margins of 26 above and below leave 176 - 52 = 124, the height that the bar is
        // created with; change them together.
        button.progressBar = XpProgressBar.Create(well.Object, 124).Fill(30, 26, 30, 26);
        button.mark = Build.Badge(card.Object, "!", Tone.Red, 104).At(-10, -26, 104, 104, Alignment.UpperRight);
        return button;
    }

    /// <summary>
    /// Waits 0.4 s, grows in 0.15 s and springs back in 0.25 s, so one hop takes 0.8 s.
    /// </summary>
    void HopMark() => Tween.Sequence(steps => steps
        .Append(() => mark.Transform.ScaleTo(1.3f, 0.15f, new() { Delay = 0.4f }))
        .Append(() => mark.Transform.ScaleTo(1, 0.25f, new() { Ease = Ease.OutBack })), new() { Target = mark });
}
