/*
 * Fills a transaction row from its record and explains a refused or failed withdrawal on request.
 * Setup shows direction, time and amount, and SetStatus then decides whether the info button
 * appears.
 */
namespace Game.Profile;

/// <summary>Money that the player has paid in or taken out.</summary>
public sealed partial class TransactionHistoryItem : AHistoryItem
{
    /// <summary>
    /// A localization key, not the text itself: it is translated at the tap.
    /// </summary>
    string infoText = "";

    protected override void Setup(object record)
    {
        var transaction = (PlayerTransactionModel)record;
        // Any other type, None included, is shown as a deposit with a plus.
        var isWithdrawal = transaction.TransactionType == TransactionType.Withdrawal;
        ShowDirection(isWithdrawal);
        timestampText.Text = transaction.Timestamp.ToFormattedDate();
        // A statement names every cent.
        amountText.Text = (isWithdrawal ? "-" : "+") + MoneyFormatResolver.Format(transaction.Amount, ItemCodes.Cash, FormatRequestSource.WithdrawalLimit);
        // A deposit passes None whatever its status, so it has neither chip nor info button.
        SetStatus(isWithdrawal ? transaction.Status : TransactionRequestStatus.None);
    }

    void SetStatus(TransactionRequestStatus status)
    {
        ShowStatus(status);
        infoText = status switch
        {
            TransactionRequestStatus.Denied => LocKeys.Profile.DeniedMessage,
            TransactionRequestStatus.Failed => LocKeys.Profile.FailedMessage,
            _ => "",
        };
        // Without a message there is no button, so ShowDetails is not reached with an empty key.
        statusDetailsButton.Object.IsActive = infoText.Length > 0;
    }

    void ShowDetails() => Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(infoText)));
}
