/*
 * Runs the page for the code. Every change of text or focus goes through ShowDigits, which redraws
 * the boxes and then raises the change for the page. The frame step blinks the caret and swaps
 * countdown and resend button by resendAt, which CodeWasSent sets and Clear resets.
 */
namespace Game.Compliance;

/// <summary>Takes the code that came by text message. After a while a new one can be asked for.</summary>
public sealed partial class OTPVerificationView : ASubKycView
{
    const int Length = 6;
    const float ResendCooldownSeconds = 60, ShakeSeconds = 0.4f, ShakeAngle = 8, DigitSeconds = 0.12f, BlinkSeconds = 0.5f;
    const int ShakeVibrato = 20;

    double resendAt;
    /// <summary>
    /// Starts at -1, which no countdown can show, so the first frame sets up chip and button in any
    /// case.
    /// </summary>
    int shownSeconds = -1;

    public event Action? NewCodeWanted;

    public string Code => hiddenInput.Text;

    public override bool IsComplete => Code.Length == Length;

    public void CodeWasSent(string phoneNumber)
    {
        sentTo.Says(LocKeys.Kyc.OtpSentToPhoneFormat, phoneNumber);
        resendAt = Clock.Now + ResendCooldownSeconds;
    }

    /// <summary>One can type before the boxes have slid in.</summary>
    public override void Prepare()
    {
        hiddenInput.Text = "";
        hiddenInput.Focus();
    }

    /// <summary>
    /// With resendAt at 0 no time is left, so the next frame offers a new code at once.
    /// </summary>
    public override void Clear() => (hiddenInput.Text, resendAt) = ("", 0);

    public override bool Refuse(IReadOnlyDictionary<KycFieldErrorKind, string> reasons)
    {
        if (!reasons.ContainsKey(KycFieldErrorKind.Otp))
            return false;
        foreach (var (box, _, cross) in boxes)
        {
            // A second refusal may come while the first still shakes or fades. Without stopping
            // both, the old fade could hide the new cross, and the shake would start from a
            // crooked angle.
            Tween.StopAll(box.Transform);
            Tween.StopAll(cross);
            (cross.Object.IsActive, cross.Alpha, box.Transform.LocalAngles) = (true, 1, Vector3.Zero);
            box.Transform.ShakeTurn(ShakeSeconds, ShakeAngle, ShakeVibrato, options: new() { RealTime = true });
            cross.FadeTo(0, ShakeSeconds, new() { Delay = ShakeSeconds, RealTime = true, Completed = () => cross.Object.IsActive = false });
        }

        return true;
    }

    protected override void OnCreate()
    {
        hiddenInput.Changed += _ => ShowDigits();
        hiddenInput.Selected += _ => ShowDigits();
        hiddenInput.Deselected += _ => ShowDigits();
        resend.Clicked += () => NewCodeWanted?.Invoke();
    }

    protected override void OnFrame()
    {
        // Shown every other half second, and not while the crosses cover the boxes. They come and
        // go together, so the first speaks for all.
        caret.Object.IsActive = hiddenInput.IsFocused && !boxes[0].Cross.Object.IsActive && (int)(Clock.Now / BlinkSeconds) % 2 == 0;
        // Rounded up, so 0.3 seconds left still shows 00:01 and the button waits until the time is
        // really over.
        var left = (int)Math.Ceiling(Math.Max(0, resendAt - Clock.Now));
        if (left == shownSeconds)
            return;
        shownSeconds = left;
        (countdown.Object.IsActive, resend.Object.IsActive) = (left > 0, left == 0);
        countdown.Text.Says(LocKeys.Kyc.ResentOptInFormat, $"{left / 60:00}", $"{left % 60:00}");
    }

    void ShowDigits()
    {
        // The phone's keyboard is no longer needed, and hides the way on.
        if (IsComplete)
            hiddenInput.Unfocus();
        foreach (var (i, (box, digit, _)) in boxes.Index())
        {
            var text = i < Code.Length ? Code[i].ToString() : "";
            if (digit.Text != text && text.Length > 0)
            {
                digit.Transform.LocalScale = new(1.15f);
                digit.Transform.ScaleTo(1, DigitSeconds, new() { RealTime = true });
            }

            digit.Text = text;
            box.Sprite = Boxes.Field(hiddenInput.IsFocused && i == Code.Length, isWrong: false);
        }

        // Stays in the last box once the code is full. After two digits it stands at 309.6 + 65 -
        // 3 = 371.6, the middle of the third box less half its own width.
        caret.At(PlaceOf(Math.Min(Code.Length, Length - 1)) + BoxWidth / 2 - 3, 44, 6, 88);
        RaiseChanged();
    }
}
