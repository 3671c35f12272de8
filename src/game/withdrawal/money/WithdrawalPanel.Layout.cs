/*
 * Builds the withdrawal dialog and changes what it shows. Create makes both pages, their buttons
 * and the info bubble once; ShowState then turns between the page that asks for an amount and the
 * page of news by hiding one and showing the other. ShowAmounts, ShowRefusal and PlaceSign only
 * restyle or fill what is already there. The fields are null until Create has set them, and
 * OnReady uses several of them.
 */
namespace Game.Withdrawals;

public sealed partial class WithdrawalPanel
{
    const float Width = 852, SignRoom = 60;

    static readonly Color explanationColor = Color.Hex(0xA7E7FF), wrong = Color.Hex(0xD42440);
    static readonly TextStyle sum = TextStyles.Black(92);

    DialogPanel dialog = null!;
    SceneObject amountPage = null!, newsPage = null!;
    Label amountOfCash = null!, explanation = null!, sign = null!, infoCash = null!, infoMost = null!, newsText = null!;
    Image newsMark = null!;
    FormField form = null!;
    Button infoButton = null!, cashOutButton = null!, okButton = null!;
    BubbleBoxItem infoBox = null!;

    InputField Amount => form.Input;

    public static WithdrawalPanel Create()
    {
        var panel = New<WithdrawalPanel>(PopupKind.Dialog);
        // Comes before the rest, since the pages, the buttons and the info box are all hung on it.
        panel.dialog = DialogPanel.Create(panel);
        panel.AddAmountPage();
        panel.AddNewsPage();
        panel.cashOutButton = panel.dialog.AddAnswer(Tone.Green, Alignment.LowerCenter).Says(LocKeys.Profile.Withdraw).At(0, 0, Width, 152, Alignment.LowerCenter);
        panel.okButton = panel.dialog.AddAnswer(Tone.Gold, Alignment.LowerCenter).Says(LocKeys.Popup.Okay);
        panel.dialog.AddClose().Clicked += panel.Close;
        panel.AddInfoBox();
        return panel;
    }

    void AddAmountPage()
    {
        var column = Build.Column(dialog.Object, 44);
        column.SharesRoom = Axes.Horizontal;
        amountPage = column.Object;
        var card = Build.Box(amountPage, Boxes.MoneyPanel(), "Balance").Object;
        card.Add<LayoutElement>(element => element.PreferredSize = new(Width, 216));
        Build.Picture(card, "cash").At(30, 0, 150, 150, Alignment.MiddleLeft);
        Build.Text(card, "", TextStyles.Label, TextAlign.Left).Says(LocKeys.Withdraw.Available).At(206, 40, 460, 40);
        amountOfCash = Build.Text(card, "", TextStyles.Black(88).Outlined(), TextAlign.Left).At(206, 90, 480, 92);
        infoButton = Build.IconButton(card, "i-info", Tone.Blue).At(34, -6, Alignment.MiddleRight);

        form = Build.FormField(amountPage, LocKeys.Withdraw.Amount, LocKeys.Withdraw.Amount, 172);
        // An empty field shows the dollar sign without a hint. The limit of 10 set next fits the
        // longest text CashInputHelper lets through: seven digits, a point and two decimals.
        Amount.Placeholder!.Get<Label>()!.Enabled = false;
        (Amount.Keyboard, Amount.Limit) = (KeyboardKind.DecimalPad, 10);
        (Amount.TextLabel.Style, Amount.TextLabel.Align) = (sum.In(Palette.Ink), TextAlign.Center);
        // Leaves 38 + 60 = 98 free on the left for the dollar sign. PlaceSign reckons with the
        // same SignRoom.
        Amount.TextArea.OffsetMin = new(38 + SignRoom, 0);
        // PlaceSign moves it with the text: for a sum 200 wide, x is (60 - 200) / 2 - 30 - 8 =
        // -108.
        sign = Build.Text(Amount.Object, "$", sum);
        explanation = Build.Reading(amountPage, "", TextStyles.Reading with { Size = 40 }, TextAlign.Center);
        // ShowAmounts puts coloured amounts into this text.
        explanation.IsRich = true;
    }

    void AddNewsPage()
    {
        var column = Build.Column(dialog.Object, 34);
        column.SharesRoom = Axes.Horizontal;
        newsPage = column.Object;
        var picture = Build.Group(newsPage, "Picture").Object;
        picture.Add<LayoutElement>(element => element.PreferredSize = new(Width, 300));
        Build.Picture(picture, "cash").At(0, 0, 320, 320, Alignment.MiddleCenter);
        // ShowState changes the clock for a lock when a withdrawal has failed.
        newsMark = Build.Picture(picture, "clock").At(140, 80, 150, 150, Alignment.MiddleCenter);
        newsText = Build.Reading(newsPage, "", TextStyles.Reading with { Size = 44 }, TextAlign.Center);
    }

    void AddInfoBox()
    {
        infoBox = BubblePaper.Add<BubbleBoxItem>(dialog.Object);
        infoBox.Object.Get<Image>()!.Sprite = Boxes.SpeechBubble(0.88f);
        // Lets the bubble float where it is anchored instead of taking up room among the pages.
        infoBox.Object.Add<LayoutElement>(element => element.IgnoresLayout = true);
        // The pivot repeats the 0.88 given to SpeechBubble, so the two change together. That point
        // of the upper edge stands 126 left of the dialog's upper right corner and 400 below it.
        var place = infoBox.Transform;
        (place.AnchorMin, place.AnchorMax, place.Pivot, place.AnchoredPosition) = (Vector2.One, Vector2.One, new(0.88f, 1), new(-126, -400));
        var text = Build.Reading(infoBox.Object, "", TextStyles.Reading.In(Palette.Ink) with { Size = 36 }).Says(LocKeys.Withdraw.CalculationInfo);
        text.HasEvenLines = true;
        // The width is fixed so that the text wraps; -1 leaves the height to the lines.
        text.Object.Add<LayoutElement>(element => element.PreferredSize = new(560, -1));
        infoCash = BubblePaper.AddAmount(infoBox, "cash");
        infoMost = BubblePaper.AddAmount(infoBox, "clock");
    }

    void ShowState(WithdrawalViewState state, string failedKey)
    {
        var isNew = state == WithdrawalViewState.Withdrawal;
        (amountPage.IsActive, newsPage.IsActive) = (isNew, !isNew);
        (cashOutButton.Object.IsActive, okButton.Object.IsActive) = (isNew, !isNew);
        var isPending = state == WithdrawalViewState.Pending;
        // What the player did himself is no failure.
        var failedTitle = failedKey == LocKeys.Withdraw.Cancelled ? LocKeys.Withdraw.FailedHeader : LocKeys.Withdraw.FailedTitle;
        dialog.TitleKey = isNew ? LocKeys.Withdraw.Title : isPending ? LocKeys.Withdraw.PendingProgress : failedTitle;
        // For a new withdrawal this sets the lock and the failure text too, which does no harm
        // while newsPage is hidden.
        newsMark.Sprite = Build.Art(isPending ? "clock" : "lock");
        newsText.Says(isPending ? LocKeys.Withdraw.PendingProcessing : failedKey);
    }

    /// <summary>
    /// Takes finished texts, with "-" for a limit that is not known. Balance and maximum go to the
    /// page and the bubble alike, so the two agree. The explanation gets the maximum first and the
    /// minimum second, an order its translations rely on.
    /// </summary>
    void ShowAmounts(string balance, string most, string least)
    {
        amountOfCash.Text = infoCash.Text = balance;
        infoMost.Text = most;
        explanation.Text = LocalizationService.Get(LocKeys.Withdraw.Explanation, [Colorutilities.Colorize(most, explanationColor), Colorutilities.Colorize(least, explanationColor)]);
    }

    /// <summary>
    /// Null takes the refusal away, as happens with each change of the text; the sum then goes back
    /// to ink and the sign to its paler hint colour.
    /// </summary>
    void ShowRefusal(string? reason)
    {
        form.Refusal = reason;
        Amount.TextLabel.Style = sum.In(reason is null ? Palette.Ink : wrong);
        sign.Style = sum.In(reason is null ? Palette.Hint : wrong);
    }

    // It stands before the first digit, however many there are.
    void PlaceSign() => sign.At((SignRoom - Amount.TextLabel.PreferredSize().X) / 2 - SignRoom / 2 - 8, 0, 56, 100, Alignment.MiddleCenter);
}
