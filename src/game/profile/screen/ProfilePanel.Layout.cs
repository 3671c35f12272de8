/*
 * Builds the profile page and arranges its lower part anew when the withdrawal section comes or
 * goes. Create makes the card, the balances and the history; the balances get their place and
 * height in ShowWithdrawSection, which OnReady reaches through OnFeatureAvailabilityChanged. The
 * active state of the section is the flag that the rest of the page goes by.
 */
namespace Game.Profile;

public sealed partial class ProfilePanel
{
    const float CardTop = 806, CardHeight = 252, CardHeightWithSection = 404;

    ProfileEditPanel card = null!;
    Image balances = null!;
    CanvasGroup amounts = null!;
    WithdrawButtonSection withdrawSection = null!;
    Label balanceText = null!, bonusCashText = null!;
    Button linkAccountButton = null!;
    HistorySelectorView history = null!;

    /// <param name="wholeHistory">Opens over the page.</param>
    public static ProfilePanel Create(HistorySeeMoreView wholeHistory)
    {
        var panel = New<ProfilePanel>(PopupKind.Page);
        var screen = panel.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        panel.card = ProfileEditPanel.Create(screen).At(0, 274, Alignment.UpperCenter);
        panel.AddBalances(screen);
        panel.history = HistorySelectorView.Create(screen, wholeHistory);
        panel.MenuTopHeader = MenuTopHeader.Create(screen, canBeClosed: true);
        return panel;
    }

    void AddBalances(SceneObject screen)
    {
        balances = Build.Box(screen, Boxes.MoneyPanel(), "Balances");
        amounts = Build.Group(balances.Object, "Amounts").Object.Add<CanvasGroup>();
        var place = amounts.Object;
        Build.Picture(place, "cash", 164).At(30, 0, 164, 164, Alignment.MiddleLeft);
        balanceText = Build.Text(place, "", TextStyles.Black(88).Outlined(), TextAlign.Left).At(216, 46, 340, 92);
        var bonus = Build.Row(place, 8, Alignment.MiddleLeft).At(216, 152, 340, 54).Object;
        Build.Picture(bonus, "bonus-cash", 54);
        bonusCashText = Build.Text(bonus, "", TextStyles.Label);
        linkAccountButton = Build.Button(place, "", Tone.Gold, ButtonSize.Large with { Padding = 40, Text = 42 }).Says(LocKeys.Profile.LogInToWithdraw).At(36, -4, 400, 124, Alignment.MiddleRight);
        // A child of the balances and not of the amounts, so it can fill the whole card while the
        // amounts keep their own height.
        withdrawSection = WithdrawButtonSection.Create(balances.Object);
    }

    // Without the section the balances stand there alone, and the history has more room.
    void ShowWithdrawSection(bool isShown)
    {
        // Set before the calls below, because ShowPlayer and AskAboutWithdrawals both read it.
        withdrawSection.Object.IsActive = isShown;
        var height = isShown ? CardHeightWithSection : CardHeight;
        balances.At(0, CardTop, 1008, height, Alignment.UpperCenter);
        amounts.At(0, isShown ? -10 : 0, 1008, CardHeight);
        // The history begins 64 below the card: at 806 + 404 + 64 = 1274 with the section, at 1122
        // without it.
        history.Fill(0, CardTop + height + 64);
        ShowPlayer();
        // A closed page asks nothing; PlacedOnTop does it when the page comes up.
        if (IsOpen)
            AskAboutWithdrawals();
    }
}
