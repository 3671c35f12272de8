/*
 * Builds the row of a deposit or withdrawal and sets its colours, arrow and status chip. Create
 * makes the parts once for the pool's template. For each new record Setup calls ShowDirection, and
 * then ShowStatus by way of SetStatus. Both set all that they control, because a row used again
 * may still show another transaction.
 */
namespace Game.Profile;

public sealed partial class TransactionHistoryItem
{
    static readonly Color depositAmountColor = Color.Hex(0x6BE86E), withdrawalAmountColor = Color.Hex(0xFF8A7A);

    Image direction = null!, arrow = null!;
    Label balanceTypeText = null!, timestampText = null!, amountText = null!;
    Tag status = null!;
    Button statusDetailsButton = null!;

    public static AHistoryItem Create()
    {
        var row = Build.ListRow(new SceneObject("Maker"), "cash", "", "");
        // Freed from its temporary parent, as the pool is given a new one for it.
        row.Transform.SetParent(null, keepPlace: false);
        return row.Object.Add<TransactionHistoryItem>(item =>
        {
            (item.balanceTypeText, item.timestampText) = (row.Title, row.Caption);
            // The badge sits on the lower right corner of the cash picture and carries the arrow,
            // so both are recoloured or turned without touching that picture.
            item.direction = Build.Box(row.Picture.Object, Boxes.Badge(Tone.Green), "Direction").At(-6, 0, 54, 54, Alignment.LowerRight);
            item.arrow = Build.Picture(item.direction.Object, "i-arrow").At(0, 0, 36, 36, Alignment.MiddleCenter);

            item.statusDetailsButton = Build.IconButton(row.Right.Object, "i-info", Tone.Blue, 92);
            // Subscribed here and not in Setup: Setup runs again for every new record, and each
            // run would add another handler to the same button.
            item.statusDetailsButton.Clicked += item.ShowDetails;
            var amounts = Build.Column(row.Right.Object, 14, Alignment.MiddleRight).Object;
            item.amountText = Build.Text(amounts, "", TextStyles.Black(50));
            item.status = Build.Chip(amounts, "i-clock", "", 52);
        });
    }

    void ShowDirection(bool isWithdrawal)
    {
        balanceTypeText.Says(isWithdrawal ? LocKeys.Profile.WithdrawTransaction : LocKeys.Profile.DepositTransaction);
        amountText.Style = TextStyles.Black(50).In(isWithdrawal ? withdrawalAmountColor : depositAmountColor);
        direction.Sprite = Boxes.Badge(isWithdrawal ? Tone.Red : Tone.Green);
        // One arrow picture serves both ways: as drawn for a withdrawal, turned by half a circle
        // for a deposit.
        arrow.Transform.LocalAngles = new(0, 0, isWithdrawal ? 0 : 180);
    }

    void ShowStatus(TransactionRequestStatus value)
    {
        // None hides the chip. The switch below still runs and gives it the texts of Failed, which
        // nobody sees.
        status.Object.IsActive = value != TransactionRequestStatus.None;
        var (key, art) = value switch
        {
            TransactionRequestStatus.Pending => (LocKeys.Profile.Pending, "clock"),
            TransactionRequestStatus.Approved => (LocKeys.Profile.Approved, "done"),
            TransactionRequestStatus.Denied => (LocKeys.Profile.Denied, "alert"),
            _ => (LocKeys.Profile.Failed, "alert"),
        };
        status.Text.Says(key);
        status.Picture!.Sprite = Build.Art(art);
    }
}
