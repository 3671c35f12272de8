namespace Fenlo.Store;

/// <summary>The sheet in which the player pays.</summary>
internal static class StoreSheet
{
    public enum Answer
    {
        Pay,

        /// <summary>For tests: the store takes longer over it than anybody waits.</summary>
        PaySlowly,

        PayLater,
        Decline,
        Cancel,
    }

    public static async Task<Answer> AskAsync(StoreProduct product) =>
        (Answer?)await PhoneDialog.AskAsync("Store", $"{product.Title ?? product.ProductId}\n{product.Price}", "Pay", "Pay, but take long", "Pay later", "Decline") ?? Answer.Cancel;
}
