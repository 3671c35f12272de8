using Practice.Identity;
using Practice.Rules;
using Practice.Shop;
using Practice.Withdrawals;

namespace Practice.Pages;

/// <summary>What other companies would show inside the app or beside it.</summary>
public static class PageEndpoints
{
    static readonly Dictionary<string, (string Title, string Text)> LegalTexts = new()
    {
        ["terms"] = ("Terms", File.ReadAllText(Json.DataPath("pages/terms.txt"))),
        ["privacy"] = ("Privacy", "Everything stays on this computer, in the practice server's folder. Delete the folder, and it is gone."),
        ["disclosure"] = ("Disclosure", "What you tell us about yourself is compared with public records. The odds: a fair aim brings a ball about every second time."),
        ["wagering"] = ("Bonus cash", "Bonus cash is played before cash and cannot be taken out."),
    };

    public static void MapPages(this IEndpointRouteBuilder app)
    {
        app.MapGet("/", () => Page.Show("The practice back end", "Its switches are at /practice."));
        // Few computers have the game's letters.
        foreach (var weight in new[] { "Medium", "Black" })
            app.MapGet($"/fonts/{weight}", () => Results.File(Json.DataPath($"pages/Roboto-{weight}.ttf"), "font/ttf"));

        app.MapGet("/pay/{id}", async (string id, Orders orders) => ShowPayment(await orders.OpenAsync(id), orders));
        app.MapPost("/pay/{id}", async (string id, HttpContext context, Orders orders) =>
        {
            switch (await Page.ActionAsync(context))
            {
                case "pay":
                    await orders.PayAsync(id);
                    break;
                case "decline":
                    orders.Decline(id);
                    break;
                case "cancel":
                    orders.Cancel(id);
                    break;
            }

            return ShowPayment(orders.Find(id), orders);
        });

        app.MapGet("/cash-out/{id}", (string id, WithdrawalDesk desk) =>
        {
            desk.MarkOpened(id);
            return ShowWithdrawal(desk.Find(id));
        });
        app.MapPost("/cash-out/{id}", async (string id, HttpContext context, WithdrawalDesk desk) =>
        {
            switch (await Page.ActionAsync(context))
            {
                case "confirm":
                    await desk.ConfirmAsync(id);
                    break;
                case "wait":
                    desk.TryMove(id, "awaiting_approval", "pending");
                    break;
                case "reject":
                    desk.TryMove(id, "rejected", "pending");
                    break;
                case "cancel":
                    desk.Cancel(id);
                    break;
            }

            return ShowWithdrawal(desk.Find(id));
        });

        app.MapGet("/identity/{check}", (string check, IdentityDesk desk) => desk.PlayerOfPhoto(check) is null ? throw Missing() : Page.ShowMore(
            "Your document", "Hold it into the picture. The photo never leaves this page.", File.ReadAllText(Json.DataPath("pages/camera.html")), ("finish", "Finish"), ("fail", "Fail")));
        app.MapPost("/identity/{check}", async (string check, HttpContext context, IdentityDesk desk) =>
        {
            var isComplete = await Page.ActionAsync(context) == "finish";
            _ = desk.FinishPhotoAsync(desk.PlayerOfPhoto(check) ?? throw Missing(), isComplete);
            return Page.Show("Thank you", isComplete ? "We are looking at your document." : "That did not work.");
        });

        app.MapGet("/legal/{name}", (string name) =>
            LegalTexts.TryGetValue(name, out var page) ? Page.Show(page.Title, page.Text) : throw Missing());
    }

    static IResult ShowPayment(Orders.Order? order, Orders orders) => order switch
    {
        null => throw Missing(),
        { Status: "pending" } => Page.Show(
            $"Pay {Pack.InDollars(order.Price)}", $"For \"{orders.PackOf(order.PackId).Title}\".", ("pay", "Pay"), ("decline", "Decline"), ("cancel", "Cancel")),
        _ => Page.Show("Your order", $"It is {order.Status}. You can go back to the game."),
    };

    static IResult ShowWithdrawal(WithdrawalDesk.Withdrawal? withdrawal) => withdrawal switch
    {
        null => throw Missing(),
        { Status: "pending" } => Page.Show(
            $"Take out {Pack.InDollars(withdrawal.Amount)}", "Where the money would go is asked here.",
            ("confirm", "Confirm"), ("wait", "Wait for approval"), ("reject", "Reject"), ("cancel", "Cancel")),
        _ => Page.Show("Your withdrawal", $"It is {withdrawal.Status.Replace('_', ' ')}. You can go back to the game."),
    };

    static Refusal Missing() => new(404, "There is no such page", status: StatusCodes.Status404NotFound);
}
