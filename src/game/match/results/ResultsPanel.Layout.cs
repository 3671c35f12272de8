/*
 * Builds the end-of-match screen in code and sets which ways on each showing offers. Create makes
 * the cover popup once: a backdrop, the results view, a header that cannot be closed, and a group
 * holding both buttons. Clicks are connected later, in OnReady. ShowWayOn runs at each showing and
 * rewrites the cost, the currency picture and the width of the close button, so nothing of an
 * earlier game is left to see.
 */
namespace Game.Match;

public sealed partial class ResultsPanel
{
    const float ButtonHeight = 156, Foot = 102, ButtonsWidth = 976, CloseWidth = 300;

    ResultsPanelView view = null!;
    SceneObject buttons = null!;
    Button closeButton = null!, playAgainButton = null!;
    Image playAgainCurrency = null!;
    Label playAgainCost = null!;

    public static ResultsPanel Create()
    {
        var panel = New<ResultsPanel>(PopupKind.Cover);
        var place = panel.PanelCanvasGroup.Object;
        Build.Backdrop(place);
        // The view ends 102 + 156 + 92 = 350 above the bottom, which leaves 92 clear over the
        // buttons.
        panel.view = ResultsPanelView.Create(place, bottom: Foot + ButtonHeight + 92);
        panel.MenuTopHeader = MenuTopHeader.Create(place, canBeClosed: false);

        panel.buttons = Build.Group(place, "Buttons").Object.Add<AnimatedScale>(pop => (pop.From, pop.Duration, pop.Ease) = (new(0.8f), 0.3f, Ease.OutBack))
            .At(0, Foot, ButtonsWidth, ButtonHeight, Alignment.LowerCenter).Object;
        panel.closeButton = Build.Button(panel.buttons, "", Tone.Blue, ButtonSize.Large);
        panel.closeButton.At(0, 0, CloseWidth, ButtonHeight).Says(LocKeys.Match.Exit);
        panel.playAgainButton = Build.Plastic<Button>(panel.buttons, "Play again", Tone.Gold, 46).At(0, 0, 636, ButtonHeight, Alignment.UpperRight);
        var face = Build.ContentOf(panel.playAgainButton);
        Build.Text(face, "", Build.ButtonText(Tone.Gold, 56)).Says(LocKeys.Match.PlayAgain).Fill(36, 0, 250);
        panel.playAgainCurrency = Build.Picture(face, "cash").At(152, 0, 84, 84, Alignment.MiddleRight);
        panel.playAgainCost = Build.Text(face, "", Build.ButtonText(Tone.Gold, 52), TextAlign.Left).At(24, 0, 116, 84, Alignment.MiddleRight);
        return panel;
    }

    // Whoever came back to see the end of a match may have no game to play again.
    void ShowWayOn(GameModel? game)
    {
        var isKnown = game?.GameConfigId is not null;
        playAgainButton.Object.IsActive = isKnown;
        // Side by side, 300 for closing and 636 for playing again leave a gap of 40 in the 976;
        // alone, the close button takes the whole width.
        closeButton.At(0, 0, isKnown ? CloseWidth : ButtonsWidth, ButtonHeight);
        if (!isKnown)
            return;
        // A game with a config id is taken to have a currency code too.
        var currency = game!.CurrencyCode!;
        playAgainCost.Text = MoneyFormatResolver.Format(game.GameCost, currency, FormatRequestSource.PlayCost);
        playAgainCurrency.Sprite = rewardIconsService.GetIconForReward(currency, BusinessName);
    }
}
