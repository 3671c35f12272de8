namespace Game.Shop;

/// <summary>The ends of a deposit or withdrawal, with what belongs to each: the player reads it, or his balance is read anew.</summary>
public static class TransactionFlowResults
{
    /// <summary>The balance follows a moment later.</summary>
    public static PurchaseFlowResult Succeed(IPlayerManager player)
    {
        player.RefreshBalanceModel().Forget();
        return PurchaseFlowResult.Success;
    }

    public static PurchaseFlowResult SucceedWithInfoScreen(IPlayerManager player, string textKey)
    {
        Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(textKey)));
        return Succeed(player);
    }

    /// <param name="text">For the player.</param>
    public static PurchaseFlowResult FailWithInfoScreen(string text)
    {
        Mediator.Raise(new ShowInfoExternal(text));
        return PurchaseFlowResult.Failure(text);
    }
}
