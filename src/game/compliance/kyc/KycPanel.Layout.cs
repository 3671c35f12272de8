/*
 * Builds the sheet of the identity check and sets what stands around the current step: the buttons
 * and the row of lamps. Create makes the steps in one masked group, so that they can slide through
 * it, and keeps them in views as well as in properties of their own. ShowAsync in the other part
 * calls ShowFrame at each change of step, before the new step slides in.
 */
namespace Game.Compliance;

public sealed partial class KycPanel
{
    /// <summary>
    /// Height is also the distance that a step slides, so a step that leaves ends up a full sheet
    /// away.
    /// </summary>
    const float Height = 1834, Foot = 64, Margin = 52, ButtonHeight = 148;

    /// <summary>
    /// ShowAsync hides the other steps by going through this array, and Clear and OnReady use it
    /// too. A step left out of it would not be hidden, emptied or listened to.
    /// </summary>
    ASubKycView[] views = [];
    Button wayOn = null!, wayBack = null!, close = null!;
    SceneObject lampRow = null!;
    Image[] lamps = [];

    public IdentityInputView Contact { get; private set; } = null!;

    public OTPVerificationView Code { get; private set; } = null!;

    public KycStatusView Collecting { get; private set; } = null!;

    public PersonalDataInputView Details { get; private set; } = null!;

    public KycStatusView Sending { get; private set; } = null!;

    public KycStatusView Photo { get; private set; } = null!;

    public KycStatusView Submitted { get; private set; } = null!;

    public KycStatusView Verified { get; private set; } = null!;

    public KycStatusView Failed { get; private set; } = null!;

    public KycStatusView Duplicated { get; private set; } = null!;

    public static KycPanel Create()
    {
        var panel = New<KycPanel>(PopupKind.Sheet);
        var sheet = FormSheet.Create(panel, Height, LocKeys.Kyc.VerificationHeader);
        panel.close = sheet.Close;
        var steps = Build.Group(sheet.Object, "Steps").Object.Add<Mask>(mask => mask.Corner = 72).Fill().Object;
        steps.Transform.SiblingIndex = 0;
        panel.views =
        [
            panel.Contact = IdentityInputView.Create(steps),
            panel.Code = OTPVerificationView.Create(steps),
            panel.Collecting = KycStatusView.Collecting(steps),
            panel.Details = PersonalDataInputView.Create(steps),
            panel.Sending = KycStatusView.Sending(steps),
            panel.Photo = KycStatusView.Photo(steps),
            panel.Submitted = KycStatusView.Submitted(steps),
            panel.Verified = KycStatusView.Verified(steps),
            panel.Failed = KycStatusView.Failed(steps),
            panel.Duplicated = KycStatusView.Duplicated(steps),
        ];
        panel.wayBack = Build.IconButton(sheet.Object, "i-back", Tone.Blue, ButtonHeight, 84).At(Margin, Foot, Alignment.LowerLeft);
        panel.wayOn = sheet.AddWayOn(LocKeys.Kyc.ContinueButton);
        panel.lampRow = Build.Box(sheet.Object, Boxes.Track(), "Lamps").At(0, 161, 300, 60, Alignment.UpperCenter).Object;
        // Spaces the four lamps evenly around the middle: their centres lie at -72, -24, 24 and
        // 72.
        panel.lamps = [.. Enumerable.Range(0, 4).Select(i => Build.Box(panel.lampRow, Boxes.Lamp(isLit: false), "Lamp").At((i - 1.5f) * 48, 0, 40, 40, Alignment.MiddleCenter))];
        return panel;
    }

    // What stands around the step.
    void ShowFrame(ASubKycView view)
    {
        // A step without words for the button, such as one that only waits, takes away the close
        // button too, so the player cannot use it to leave meanwhile.
        var canAct = view.WayOn is not null;
        (close.Object.IsActive, wayOn.Object.IsActive, wayBack.Object.IsActive) = (canAct, canAct, view.HasWayBack);
        // This sets the button once; the Changed handlers from OnReady keep it in line with
        // IsComplete while the player types.
        if (canAct)
            wayOn.Says(view.WayOn!).Interactable = view.IsComplete;
        // The way on makes room for the way back: it is 1008 - 104 - 178 = 726 wide beside it, and
        // 904 without it.
        var left = view.HasWayBack ? ButtonHeight + 30 : 0;
        wayOn.At(Margin, Foot, 1008 - Margin * 2 - left, ButtonHeight, Alignment.LowerRight);
        lampRow.IsActive = view.Lamp > 0;
        foreach (var (i, lamp) in lamps.Index())
        {
            // Lamps up to the current one are lit, and only the current one has full size. With
            // Lamp at 2, the first two are lit, the second is scaled to 1 and the others to 0.65.
            // At 0 the row is hidden.
            lamp.Sprite = Boxes.Lamp(i < view.Lamp);
            lamp.Transform.ScaleTo(i + 1 == view.Lamp ? 1 : 0.65f, LampSeconds, new() { Ease = Ease.OutBack, RealTime = true });
        }
    }
}
