/*
 * Builds the dialog with its cards, its buy button and its close button. The cards are made once,
 * as many as can ever be shown, and SetUpItems later fills or hides them. OnReady connects the buy
 * button.
 */
namespace Game.Shop;

public sealed partial class OutOfBalancePanel
{
    readonly List<OutOfBalanceItem> items = [];
    Button purchaseButton = null!;

    public static OutOfBalancePanel Create()
    {
        var panel = New<OutOfBalancePanel>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(panel, 1008);
        dialog.TitleKey = LocKeys.Balance.NotSufficientBalance;
        Build.Reading(dialog.Object, "", TextStyles.DialogReading.In(Palette.Lilac), TextAlign.Center).Says(LocKeys.Balance.DepositToPlay);
        var row = Build.Row(dialog.Object, 36);
        for (var i = 0; i < MaxOffersToShow; i++)
        {
            var item = OutOfBalanceItem.Create(row.Object);
            // The variable belongs to one turn of the loop, so each handler selects its own card.
            item.Clicked += () => panel.Select(item);
            panel.items.Add(item);
        }

        panel.purchaseButton = dialog.AddAnswer(Tone.Green, Alignment.LowerCenter).Says(LocKeys.Balance.Buy);
        panel.purchaseButton.Transform.SetSize(Axis.Horizontal, 668);
        dialog.AddClose().Clicked += panel.Close;
        return panel;
    }
}
