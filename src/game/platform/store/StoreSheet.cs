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
        (Answer?)await PhoneDialog.AskAsync(
            LocalizationService.Get(LocKeys.Device.Store), $"{product.Title ?? product.ProductId}\n{product.Price}",
            LocalizationService.Get(LocKeys.Device.Pay), LocalizationService.Get(LocKeys.Device.PaySlowly), LocalizationService.Get(LocKeys.Device.PayLater), LocalizationService.Get(LocKeys.Device.PayDecline)) ?? Answer.Cancel;
}
