using System.Globalization;

namespace Game.Tools;

/// <summary>Money, experience and things for the signed-in player.</summary>
sealed class WalletPage(IDebugService service, IPlayerModel player) : IDebugPage
{
    string answer = "";

    public string Title => "Wallet and items";

    public void Build(DebugPageView view)
    {
        answer = "";
        view.AddText("", Describe);
        view.AddText("", () => answer);
        view.AddButton("Give $1000", () => Show(service.AddFunds(100_000, ItemCodes.Cash)));

        var currency = view.AddDropdown("Currency", [ItemCodes.Cash, ItemCodes.BonusCash, ItemCodes.Gems]);
        view.AddInput("Give so many hundredths of it", "100000", text => Run(text, amount => service.AddFunds(amount, currency.CurrentOption)), "Give");
        view.AddInput("Take so many hundredths of it", "100", text => Run(text, amount => service.SpendFunds(amount, currency.CurrentOption)), "Take");

        view.AddInput("Experience", "500", text => Run(text, service.AddExp), "Give");

        var item = view.AddDropdown("Item", ItemCodes.Boosters);
        view.AddInput("Give so many of it", "5", text => Run(text, amount => service.AcquireInventory(item.CurrentOption, amount)), "Give");
        view.AddInput("Take so many of it", "1", text => Run(text, amount => service.ConsumeInventory(item.CurrentOption, amount)), "Take");
    }

    string Describe()
    {
        if (player.PlayerId is null)
            return "Nobody has signed in.";
        var balance = player.Balance;
        return $"{player.Profile?.Nickname}, level {player.Level} ({player.Exp} XP): {Money(balance?.Cash, ItemCodes.Cash)}, bonus {Money(balance?.BonusCash, ItemCodes.BonusCash)}, gems {Money(balance?.Gems, ItemCodes.Gems)}";
    }

    static string Money(int? amount, string code) => MoneyFormatResolver.Format(amount ?? 0, code, FormatRequestSource.CheatPanel);

    void Run<T>(string text, Func<int, Task<Response<T>>> call)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var amount))
            Show(call(amount));
        else
            answer = $"{text} is no whole number.";
    }

    void Show<T>(Task<Response<T>> call)
    {
        answer = "Waiting ...";
        ShowAsync().Forget();

        async Task ShowAsync()
        {
            var response = await call;
            answer = response.Success ? "Done." : response.ErrorMessage ?? "Failed.";
        }
    }
}
