/*
 * Lays out the withdrawal part of the balance card and shows the state of the verification in it.
 * ShowVerification gets that state from Show; null means that none is known yet, and then the
 * spinner stands in for the chip and the main button. The amount under the chip stays empty until
 * UpdateLimits fills it.
 */
namespace Game.Profile;

public sealed partial class WithdrawButtonSection
{
    const float MainWidth = 780, ButtonHeight = 132;

    Tag verification = null!;
    Label withdrawAmount = null!;
    Button mainButton = null!, shopButton = null!;
    SceneObject spinner = null!;

    /// <summary>Fills the card of the balance, whose upper left part stays free.</summary>
    public static WithdrawButtonSection Create(SceneObject parent) => Build.Group(parent, "Withdraw").Object.Add<WithdrawButtonSection>(section =>
    {
        var place = section.Fill().Object;
        var right = Build.Column(place, 22, Alignment.UpperRight).At(38, 46, 460, 130, Alignment.UpperRight).Object;
        section.verification = Build.Chip(right, "done", "", 64);
        section.withdrawAmount = Build.Text(right, "", TextStyles.Small);
        section.mainButton = Build.Button(place, "", Tone.Gold, ButtonSize.Main with { Text = 52 }).At(30, 48, MainWidth, ButtonHeight, Alignment.LowerLeft);
        section.shopButton = Build.IconButton(place, "i-store", Tone.Blue, ButtonHeight, 76).At(38, 48, Alignment.LowerRight);
        // Centred on the main button: 30 + (780 - 132) / 2 = 354, at the same 48 from below.
        section.spinner = Build.Spinner(place, ButtonHeight).At(30 + (MainWidth - ButtonHeight) / 2, 48, Alignment.LowerLeft).Object;
    });

    // The way to the shop is always open.
    void ShowVerification(KycVerificationState? state)
    {
        var isKnown = state is not null;
        spinner.IsActive = !isKnown;
        verification.Object.IsActive = mainButton.Object.IsActive = isKnown;
        // Null falls into the last case too, but the chip is hidden then, so its words are not
        // seen.
        var (key, art) = state switch
        {
            KycVerificationState.IsVerified => (LocKeys.Profile.Verified, "done"),
            KycVerificationState.InReview => (LocKeys.Profile.VerificationInReview, "clock"),
            _ => (LocKeys.Profile.NotVerified, "alert"),
        };
        verification.Text.Says(key);
        verification.Picture!.Sprite = Build.Art(art);
    }
}
