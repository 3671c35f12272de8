/*
 * Lays out the results view and holds the movements of its parts. Create builds everything once:
 * the players' podium behind the panel, the headline above, and the rewards and experience bar
 * inside the panel. For each showing, PlaceFor, ShowSections and ShowMainReward then rearrange
 * those same objects, starting from fixed numbers or remembered places, so that repeated showings
 * do not add up. HideHeadline clears the stage before PlayWin or PlayLose brings the headline in.
 */
namespace Game.Match;

public sealed partial class ResultsPanelView
{
    /// <summary>
    /// PanelHeight is measured from the bottom, HeadlineFoot from the top: the headline starts at
    /// 286 and is 180 high, which makes 466. What lies between the two is the room by which
    /// OnResized scales the players, so a moved headline needs a new HeadlineFoot.
    /// </summary>
    const float PanelHeight = 580, HeadlineFoot = 466;

    static readonly TextStyle won = TextStyles.Prize(176), lost = TextStyles.Black(140).Outlined();

    CanvasGroup rays = null!;
    Image light = null!;
    ParticleSystem confetti = null!;
    Label headline = null!, mainRewardText = null!, mainRewardName = null!;
    RectTransform podium = null!, extraSection = null!;
    RectTransform[] avatarLocations = [];
    Image mainRewardImage = null!;
    SceneObject mainReward = null!, noPrize = null!, noRewards = null!;
    Label rewardsCaption = null!;
    Vector2 captionPlace, extrasPlace;

    /// <summary>Everything between the header and the buttons.</summary>
    /// <param name="bottom">Room for the buttons.</param>
    public static ResultsPanelView Create(SceneObject parent, float bottom) => Build.Group(parent, "Results").Object.Add<ResultsPanelView>(view =>
    {
        var place = view.Fill(0, 0, 0, bottom).Object;
        view.rays = Build.Rays(place, 2200, Color.Hex(0xFFD95C)).At(0, PanelHeight - 610, Alignment.LowerCenter);
        view.light = Build.Box(place, Boxes.Glow(Color.Hex(0xFFE03D)), "Light").At(0, PanelHeight - 110, 860, 860, Alignment.LowerCenter);
        view.confetti = Build.Confetti(place);

        // The players come up from behind the panel, whose round corners let something of them through.
        const float Behind = 100, Height = 1200;
        // Its lower edge lies at 580 - 100 = 480, so the lowest 100 of the mask are hidden by the
        // panel, which is built later and drawn over it.
        view.podium = Build.Group(place, "Podium").Object.Add<Mask>().At(0, PanelHeight - Behind, 1400, Height, Alignment.LowerCenter).Transform;
        // The pivot lies 100 / 1200 of the way up, just at the panel's upper edge. OnResized
        // scales around it, so smaller players still stand on that edge.
        view.podium.SetPivot(new(0.5f, Behind / Height), keepPlace: true);
        // Middle, left, right: CreateAvatars fills the places by index, so the first player of its
        // list gets the middle.
        view.avatarLocations = [Location(0), Location(-330), Location(330)];
        // Draws the middle player over his neighbours. Only the order of the siblings changes, not
        // that of the array.
        view.avatarLocations[0].SetAsLastSibling();
        view.headline = Build.Text(place, "", won).At(0, 286, 1010, 180, Alignment.UpperCenter);
        view.headline.Object.Add<AnimatedShine>(shine => (shine.Duration, shine.Interval) = (1.8f, 3));

        // Fill stretches the panel over the whole view; the next line then ties its top to the
        // view's bottom edge, which keeps it 580 high on any screen.
        var panel = Build.Box(place, Boxes.Panel(), "Panel").Fill(44, 0, 44);
        (panel.Transform.AnchorMax, panel.Transform.OffsetMax) = (new(1, 0), new(-44, PanelHeight));
        view.AddRewards(panel.Object);
        var well = Build.Box(panel.Object, Boxes.Well(), "Experience").At(0, 26, 912, 150, Alignment.LowerCenter);
        view.Experience = XpProgressBar.Create(well.Object).Fill(26, 27, 26, 27);

        // At 100 above the mask's lower edge the players' feet meet the panel's edge: 480 + 100 =
        // 580.
        RectTransform Location(float x) => Build.Group(view.podium.Object, "Place").Object.Add<CanvasGroup>().At(x, Behind, 360, ResultsAvatar.Height, Alignment.LowerCenter).Transform;
    });

    void AddRewards(SceneObject panel)
    {
        mainReward = Build.Box(panel, Boxes.Tile(RewardState.Ready), "Prize").At(40, 66, 272, 272).Object;
        mainRewardImage = Build.Picture(mainReward, "cash").At(0, 0, 230, 230, Alignment.MiddleCenter);
        // It hangs from the panel's edge.
        noPrize = Build.Picture(panel, "mascot-clap").At(42, 8, 290, 375).Object;
        // With the pivot at the middle of its upper edge, the picture swings from there by four
        // degrees to either side.
        noPrize.Transform.SetPivot(new(0.5f, 1), keepPlace: true);
        noPrize.Add<AnimatedRotation>(swing => (swing.StartRotation, swing.TargetRotation, swing.Duration) = (-4, 4, 0.9f));
        rewardsCaption = Build.Text(panel, "", TextStyles.Label.In(Palette.Lilac), TextAlign.Left).At(346, 38, 606, 44);
        // Amount and name get no place here, since ShowMainReward sets it from the width of the
        // amount.
        mainRewardText = Build.Text(panel, "", TextStyles.Prize(150), TextAlign.Left);
        mainRewardName = Build.Reading(panel, "", TextStyles.Black(48).Outlined(), TextAlign.Left);
        noRewards = Build.Reading(panel, "", TextStyles.RowTitle with { LineHeight = 1.3f }, TextAlign.Left).Says(LocKeys.Match.NoRewards).At(346, 60, 600, 260).Object;
        extraSection = Build.Row(panel, 16, Alignment.MiddleLeft).At(346, 299, 606, 68).Transform;
        // The pivot at the left keeps the row's start in line with the caption when ShowSections
        // enlarges it. The places are remembered only after this, because AnchoredPosition depends
        // on the pivot.
        extraSection.SetPivot(new(0, 0.5f), keepPlace: true);
        (captionPlace, extrasPlace) = (rewardsCaption.Transform.AnchoredPosition, extraSection.AnchoredPosition);
    }

    // On a short screen the players are smaller, so that the headline stays clear of the crown.
    protected override void OnResized() =>
        podium.LocalScale = new(Math.Clamp((Transform.Rect.Height - PanelHeight - HeadlineFoot) / ResultsAvatar.Height, 0.5f, 1));

    // Two stand in the middle too.
    void PlaceFor(int players) => podium.AnchoredPosition = podium.AnchoredPosition with { X = players == 2 ? ResultsAvatar.SideWidth / 2 : 0 };

    /// <summary>
    /// Prize and extras come and go independently. Without a prize the mascot takes its place, even
    /// beside extras; the text for no rewards needs both to be missing. Extras alone move up by 111
    /// and grow to 1.6 times their size, while the caption comes down by 70 to meet them.
    /// </summary>
    void ShowSections(bool hasPrize, bool hasExtras)
    {
        mainReward.IsActive = mainRewardText.Object.IsActive = mainRewardName.Object.IsActive = hasPrize;
        noPrize.IsActive = !hasPrize;
        noRewards.IsActive = !hasPrize && !hasExtras;
        rewardsCaption.Object.IsActive = hasPrize || hasExtras;
        rewardsCaption.Says(hasPrize ? LocKeys.Shared.Prize : LocKeys.Match.YourRewards);
        extraSection.Object.IsActive = hasExtras;
        // Alone they have all the room.
        (rewardsCaption.Transform.AnchoredPosition, extraSection.AnchoredPosition, extraSection.LocalScale) =
            hasPrize ? (captionPlace, extrasPlace, Vector3.One) : (captionPlace - new Vector2(0, 70), extrasPlace + new Vector2(0, 111), new(1.6f));
    }

    // The name stands beside the amount, in two lines if need be.
    void ShowMainReward(string amount, string name)
    {
        // An amount 200 wide puts the name at 346 + 200 + 24 = 570 with 382 left for it. An amount
        // of 412 or more still leaves it 606 - 412 - 24 = 170.
        const float Left = 346, Room = 606, AmountRoom = 412, Gap = 24;
        (mainRewardText.Text, mainRewardName.Text) = (amount, name);
        // Measured after the text is set, or the width would be that of the previous amount.
        var width = Math.Min(mainRewardText.PreferredSize().X, AmountRoom);
        mainRewardText.At(Left, 108, AmountRoom, 150);
        mainRewardName.At(Left + width + Gap, 118, Room - width - Gap, 130);
    }

    void BeatMainReward()
    {
        mainRewardText.Transform.LocalScale = new(1.12f);
        mainRewardText.Transform.ScaleTo(1, 0.2f);
    }

    /// <summary>Until it is played.</summary>
    public void HideHeadline()
    {
        // The default vector is zero, which makes the headline vanish without switching it off;
        // PlayWin and PlayLose scale it up again.
        headline.Transform.LocalScale = default;
        rays.Alpha = 0;
        light.Color = light.Color.WithAlpha(0);
    }

    void PlayWin()
    {
        // The style is set each time, since the same label may still wear that of a lost match.
        headline.Says(LocKeys.Match.Won).Style = won;
        headline.Transform.LocalScale = default;
        // 0.25 + 0.2 + 0.15 seconds bring the confetti at 0.6, the moment at which ResultsPanel
        // lets the rewards fly.
        Tween.Sequence(
            steps => steps
                .Append(() => headline.Transform.ScaleTo(1.15f, 0.25f, new() { Ease = Ease.OutCubic }))
                .Append(() => headline.Transform.ScaleTo(1, 0.2f, new() { Ease = Ease.OutBack }))
                .Wait(0.15f)
                .Call(ThrowConfetti),
            new() { Target = headline });
        rays.FadeTo(1, 0.4f);
    }

    // From both sides, as the crown comes down.
    void ThrowConfetti()
    {
        // Read at the throw itself, so the bursts start from the edges as they are now.
        var room = confetti.Transform.Rect;
        confetti.Burst(60, new(room.XMin, 0), 62, 50, 4200);
        confetti.Burst(60, new(room.XMax, 0), 118, 50, 4200);
    }

    /// <summary>
    /// Starts at 0.6 of the size instead of from nothing, and leaves the rays at the zero that
    /// HideHeadline gave them.
    /// </summary>
    void PlayLose()
    {
        headline.Says(LocKeys.Match.Lost).Style = lost;
        headline.Transform.LocalScale = new(0.6f);
        headline.Transform.ScaleTo(1, 0.4f, new() { Ease = Ease.OutBack });
    }
}
