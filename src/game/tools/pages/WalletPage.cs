/*
 * Gives and takes money, experience and items through IDebugService and shows the player's present
 * state above the buttons. Run turns typed text into a number and Show waits for the service's
 * response. Both report through the answer field, which a text line reads in every frame, so
 * setting the field is enough to show it.
 */
using System.Globalization;

namespace Game.Tools;

/// <summary>Money, experience and things for the signed-in player.</summary>
sealed class WalletPage(IDebugService service, IPlayerModel player) : IDebugPage
{
    string answer = "";

    public string Title => "Wallet and items";

    public void Build(DebugPageView view)
    {
        // The page object outlives its visits, so the last answer is cleared.
        answer = "";
        view.AddText("", Describe);
        view.AddText("", () => answer);
        // Amounts are in hundredths: 100,000 are $1000.00.
        view.AddButton("Give $1000", () => Show(service.AddFunds(100_000, ItemCodes.Cash)));

        var currency = view.AddDropdown("Currency", [ItemCodes.Cash, ItemCodes.BonusCash, ItemCodes.Gems]);
        // The currency is read when the amount is submitted, so the dropdown needs no handler of
        // its own.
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
        // A missing profile and an empty nickname both give "A new player".
        var name = string.IsNullOrEmpty(player.Profile?.Nickname) ? "A new player" : player.Profile.Nickname;
        return $"{name}, level {player.Level} ({player.Exp} XP): ${Whole(balance?.Cash)}, bonus ${Whole(balance?.BonusCash)}, gems {Whole(balance?.Gems)}";
    }

    // Not shortened as for players: a tester wants to see each cent.
    static string Whole(int? amount) => ((amount ?? 0) / 100m).ToString("#,0.00", CultureInfo.InvariantCulture);

    void Run<T>(string text, Func<int, Task<Response<T>>> call)
    {
        // A sign and spaces around the number are accepted; "1.5", "1,000" or an empty text make
        // no call and leave a message instead.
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
            // When calls overlap, the response that arrives last is the one that stays.
            answer = response.Success ? "Done." : response.ErrorMessage ?? "Failed.";
        }
    }
}
