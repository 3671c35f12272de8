namespace Game.Profile;

public sealed partial class ProfilePanel
{
    const float CardTop = 806, CardHeight = 252, CardHeightWithSection = 404;

    ProfileEditPanel card = null!;
    Image balances = null!;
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
        var place = Build.Group(balances.Object, "Amounts").Object.Add<CanvasGroup>().At(0, 0, 1008, CardHeight).Object;
        Build.Picture(place, "cash", 150).At(36, 0, 150, 150, Alignment.MiddleLeft);
        balanceText = Build.Text(place, "", TextStyles.Black(80).Outlined(), TextAlign.Left).At(210, 62, 340, 84);
        var bonus = Build.Row(place, 8, Alignment.MiddleLeft).At(210, 156, 340, 54).Object;
        Build.Picture(bonus, "bonus-cash", 54);
        bonusCashText = Build.Text(bonus, "", TextStyles.Label);
        linkAccountButton = Build.Button(place, "", Tone.Gold, ButtonSize.Large with { Padding = 40, Text = 42 }).Says(LocKeys.Profile.LogInToWithdraw).At(36, -4, 400, 124, Alignment.MiddleRight);
        withdrawSection = WithdrawButtonSection.Create(balances.Object);
    }

    // Without the section the balances stand there alone, and the history has more room.
    void ShowWithdrawSection(bool isShown)
    {
        withdrawSection.Object.IsActive = isShown;
        var height = isShown ? CardHeightWithSection : CardHeight;
        balances.At(0, CardTop, 1008, height, Alignment.UpperCenter);
        history.Fill(0, CardTop + height + 64);
        ShowPlayer();
    }
}
