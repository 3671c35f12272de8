/*
 * Builds one level of the road, a medal beside a card with its rewards, and changes its
 * appearance. Create makes the parts once, ArrangeAround sizes the tray and gives the rest of the
 * card to the button and stamp, and ShowLook sets everything that depends on the look. PopOpen and
 * Stamp animate on top of that. ShowLook and ArrangeAround read activeRewards, so the rewards must
 * be in place before either is called.
 */
namespace Game.Profile;

public sealed partial class TrophyRoadTierView
{
    const float CardWidth = 756, TrayMargin = 24, Gap = 14, SmallTray = 0.78f, LargestTray = 360;

    Image medal = null!, tick = null!, card = null!, tray = null!;
    Label number = null!, stamped = null!;
    CanvasGroup dulled = null!;
    Button claim = null!;
    SceneObject locked = null!, claimed = null!;

    /// <summary>Where they lie.</summary>
    public RectTransform Rewards => tray.Transform;

    public static TrophyRoadTierView Create()
    {
        var view = new SceneObject("Level").Add<TrophyRoadTierView>();
        var place = view.Object;
        view.card = Build.Box(place, RoadLook.Level(TierLook.Locked), "Card").At(244, 32, CardWidth, 308);
        var card = view.card.Object;
        view.tray = Build.Box(card, RoadLook.Tray(TierLook.Locked), "Rewards");
        view.dulled = view.tray.Object.Add<CanvasGroup>();
        view.claim = Build.Button(card, "", Tone.Green, new(160, 36, 20, 62));
        view.claim.Says(LocKeys.Shared.Claim);
        // Looks up ClaimPressed at the moment of the click, so handlers added after Create are
        // called too.
        view.claim.Clicked += () => view.ClaimPressed?.Invoke();
        view.stamped = Build.Text(card, "", TextStyles.Black(62).Outlined());
        view.stamped.Says(LocKeys.Journey.Claimed);
        view.locked = Build.Picture(card, "lock").At(62, 0, 118, 118, Alignment.MiddleRight).Object;
        view.claimed = Build.Picture(card, "done").At(75, -28, 92, 92, Alignment.MiddleRight).Object;
        // A child of the done picture, so it is shown and hidden with it.
        Build.Text(view.claimed, "", TextStyles.Black(42).In(Color.Hex(0xB9AEE8))).Says(LocKeys.Journey.Claimed).At(0, -56, 210, 42, Alignment.LowerCenter);

        view.medal = Build.Picture(place, "medal-violet").At(-6, 80, 212, 212);
        view.number = Build.Text(view.medal.Object, "", TextStyles.Black(84).Outlined()).At(0, -8, 180, 100, Alignment.MiddleCenter);
        view.tick = Build.Picture(view.medal.Object, "done");
        return view;
    }

    // Gives back the room that it takes. An avatar reaches beyond the tray.
    static float Place(RewardObject reward, float left, bool isItem)
    {
        // An item of 188 has 6 free on either side, which makes 200. An avatar of 248 starts 14
        // before its place of 220 and ends 14 after it.
        if (isItem)
            reward.At(left + 6, 14, 188, 188);
        else
            reward.At(left - 14, -2, 248, 248);
        return isItem ? 200 : 220;
    }

    void ArrangeAround(float trayWidth)
    {
        // A single reward keeps its full size; several shrink to 0.78, or further if the tray
        // would pass 360. A width of 400 gives 0.78 and 312 on the card; 600 gives 360 / 600 = 0.6
        // and 360.
        var scale = activeRewards.Count > 1 ? Math.Min(SmallTray, LargestTray / trayWidth) : 1;
        tray.At(32, 0, trayWidth, 244, Alignment.MiddleLeft);
        // Scaling works from the pivot, so with the pivot at the left edge the tray stays 32 from
        // the card's side whatever its scale.
        tray.Transform.SetPivot(new(0, 0.5f), keepPlace: true);
        tray.Transform.LocalScale = new(scale, scale, 1);
        // What is left after the margin of 32, the scaled tray, a gap of 26 and the right margin
        // of 32. A tray of 400 at 0.78 leaves 756 - 32 - 312 - 26 - 32 = 354.
        var room = CardWidth - 32 - trayWidth * scale - 26 - 32;
        claim.At(32, -7, room, 160, Alignment.MiddleRight);
        stamped.At(32, 0, room, 80, Alignment.MiddleRight);
    }

    void ShowLook(TierLook look)
    {
        var hasRewards = activeRewards.Count > 0;
        card.Object.IsActive = hasRewards;
        (card.Sprite, tray.Sprite, dulled.Alpha) = (RoadLook.Level(look), RoadLook.Tray(look), look == TierLook.Claimed ? 0.42f : 1);
        claim.Object.IsActive = look == TierLook.Open;
        locked.IsActive = look == TierLook.Locked;
        claimed.IsActive = look == TierLook.Claimed;
        // Only Stamp shows this, so each new look takes it away again.
        stamped.Object.IsActive = false;

        // A level whose status says it is reached gets silver even under the locked look.
        medal.Sprite = Build.Art(look == TierLook.Open ? "medal-gold" : Tier.IsTierReached ? "medal-silver" : "medal-violet");
        // A level that brings nothing is only a mark on the way.
        medal.Transform.LocalScale = new(hasRewards ? 1 : 0.57f);
        number.Text = $"{Tier.Level}";
        number.Object.IsActive = hasRewards && look != TierLook.Claimed;
        tick.Object.IsActive = hasRewards && look == TierLook.Claimed;
        // Stamp leaves the tick at 190, so its usual size is set again here.
        tick.At(0, -11, 118, 118, Alignment.MiddleCenter);
    }

    void PopOpen()
    {
        Pop(medal.Transform, 1.5f);
        Pop(claim.Transform, 0);
        Pop(card.Transform, 1.05f);

        static void Pop(RectTransform part, float from)
        {
            // The present scale is the one to return to, so call this while the part is at rest. A
            // medal at 0.57 starts from 0.855 and comes back to 0.57.
            var rest = part.LocalScale.X;
            part.LocalScale = new(rest * from);
            part.ScaleTo(rest, 0.35f, new() { Ease = Ease.OutBack });
        }
    }

    /// <summary>
    /// Plays the claim on the card as it stands: the button shrinks away, then the stamp appears in
    /// the same space, while the tick lands on the medal at once.
    /// </summary>
    void Stamp()
    {
        claim.Transform.ScaleTo(0, 0.12f, new()
        {
            Completed = () =>
            {
                // The scale was only for the animation; without this reset the button would still
                // have no size when ShowLook next turns it on.
                claim.Transform.LocalScale = Vector3.One;
                claim.Object.IsActive = false;
                stamped.Object.IsActive = true;
            },
        });
        number.Object.IsActive = false;
        tick.Object.IsActive = true;
        tick.At(0, -11, 190, 190, Alignment.MiddleCenter);
        // Starts at 190 * 1.6 = 304 and drops to 190 in 0.16 s.
        tick.Transform.LocalScale = new(1.6f);
        tick.Transform.ScaleTo(1, 0.16f);
    }
}
