namespace Game.Profile;

public sealed partial class ProfilePanel
{
    ProfileEditPanel card = null!;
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
        panel.AddBalances(Build.Box(screen, Boxes.MoneyPanel(), "Balances").At(0, 806, 1008, 252, Alignment.UpperCenter).Object);
        panel.history = HistorySelectorView.Create(screen, wholeHistory).Fill(0, 1122);
        panel.MenuTopHeader = MenuTopHeader.Create(screen, canBeClosed: true);
        return panel;
    }

    void AddBalances(SceneObject place)
    {
        Build.Picture(place, "cash", 150).At(36, 0, 150, 150, Alignment.MiddleLeft);
        balanceText = Build.Text(place, "", TextStyles.Black(80).Outlined(), TextAlign.Left).At(210, 62, 400, 84);
        var bonus = Build.Row(place, 8, Alignment.MiddleLeft).At(210, 156, 400, 54).Object;
        Build.Picture(bonus, "bonus-cash", 54);
        bonusCashText = Build.Text(bonus, "", TextStyles.Label);
        linkAccountButton = Build.Button(place, "", Tone.Gold, ButtonSize.Large with { Padding = 40, Text = 42 }).Says(LocKeys.Profile.LogInToWithdraw).At(36, -4, 400, 124, Alignment.MiddleRight);
    }

    void ApplyUpdatedCurrency(string cash, string bonusCash) => (balanceText.Text, bonusCashText.Text) = (cash, bonusCash);
}
