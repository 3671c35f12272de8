namespace Game.Profile;

/// <summary>One page of the player's deposits and withdrawals.</summary>
public sealed class TransactionHistoryModel
{
    public TransactionHistoryModel(PageResponseDto<PlayerTransactionDto>? dto)
    {
        if (dto?.Items is null)
        {
            Debug.LogWarning(dto is null ? "Transaction history model: page response dto is null" : "Transaction history model: dto.items is null");
            return;
        }

        TotalCount = dto.Total;
        Transactions = dto.Items.ConvertAll(transaction => new PlayerTransactionModel(transaction));
    }

    public List<PlayerTransactionModel> Transactions { get; } = [];

    /// <summary>Of the whole list on the server.</summary>
    public int TotalCount { get; }
}
