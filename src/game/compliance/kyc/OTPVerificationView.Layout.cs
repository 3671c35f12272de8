/*
 * Builds the page for the code: picture, number, six boxes, caret and the place for a new code.
 * One invisible input field holds the text, while the boxes only mirror it, so the drawing is left
 * to the other half of the class. Create has to fill the fields before the handlers and the frame
 * step use them.
 */
namespace Game.Compliance;

public sealed partial class OTPVerificationView
{
    const float BoxWidth = 130, BoxHeight = 176, Width = 904;

    Label sentTo = null!;
    InputField hiddenInput = null!;
    (Image Box, Label Digit, CanvasGroup Cross)[] boxes = [];
    Image caret = null!;
    Tag countdown = null!;
    Button resend = null!;

    public static OTPVerificationView Create(SceneObject panel)
    {
        var view = New<OTPVerificationView>(panel, KycFlowState.OtpVerification, 2, LocKeys.Kyc.ContinueButton, hasWayBack: true);
        Build.Picture(view.Object, "text-message").At(0, 324, 480, 452, Alignment.UpperCenter);
        view.sentTo = Build.Text(view.Object, "", TextStyles.Reading with { Size = 44 }).At(0, 840, Width, 60, Alignment.UpperCenter);

        // The field takes the typing and shows nothing of it itself.
        var code = Build.Group(view.Object, "Code").Object;
        view.hiddenInput = code.Add<InputField>().At(0, 966, Width, BoxHeight, Alignment.UpperCenter);
        // Clear, but still there to be touched: a tap anywhere on the row reaches the input field,
        // because boxes and caret let touches through.
        code.Add<Image>().Color = Color.Clear;
        (view.hiddenInput.Limit, view.hiddenInput.Keyboard, view.hiddenInput.SelectionColor) = (Length, KeyboardKind.NumberPad, Color.Clear);
        // The null character drops what was typed, so the text holds digits only and its length
        // alone can tell whether the code is whole.
        view.hiddenInput.Validator = (_, _, typed) => char.IsAsciiDigit(typed) ? typed : '\0';
        view.hiddenInput.TextLabel.Style = view.hiddenInput.TextLabel.Style.In(Color.Clear);
        view.boxes = [.. Enumerable.Range(0, Length).Select(i =>
        {
            var box = Build.Box(code, Boxes.Field(isFocused: false, isWrong: false)).At(PlaceOf(i), 0, BoxWidth, BoxHeight);
            box.TakesTouches = false;
            var digit = Build.Text(box.Object, "", TextStyles.Black(104).In(Palette.Ink)).Fill();
            var cross = Build.Box(box.Object, Boxes.Field(isFocused: false, isWrong: true), "Wrong").Fill().Object;
            Build.Picture(cross, "i-close", 72).At(0, 0, Alignment.MiddleCenter).Color = Palette.Red;
            cross.IsActive = false;
            return (box, digit, cross.Add<CanvasGroup>());
        })];
        view.caret = Build.Box(code, Boxes.Flat(Palette.Grape), "Caret").Sized(6, 88);
        view.caret.TakesTouches = false;

        view.countdown = Build.Chip(view.Object, "clock", "", 76);
        // Pivot and anchors in the middle keep the chip centred when its text changes width. It
        // shares its place with the resend button, and only one of them is shown at a time.
        view.countdown.Transform.Pivot = new(0.5f);
        (view.countdown.Transform.AnchorMin, view.countdown.Transform.AnchorMax) = (new(0.5f, 1), new(0.5f, 1));
        view.countdown.Transform.AnchoredPosition = new(0, -1250);
        view.resend = Build.Button(view.Object, "", Tone.Blue, new(108, 34, 54, 46)).Says(LocKeys.Kyc.ResendButton).At(0, 1202, 420, 108, Alignment.UpperCenter);
        return view;
    }

    /// <summary>
    /// Spreads the boxes so that the last ends at the full width: the step is (904 - 130) / 5 =
    /// 154.8, so box 5 starts at 774 and ends at 904.
    /// </summary>
    static float PlaceOf(int box) => box * (Width - BoxWidth) / (Length - 1);
}
