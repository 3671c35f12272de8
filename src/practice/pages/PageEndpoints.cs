/*
 * Serves the web pages for paying, cashing out, photographing a document and reading legal texts,
 * and the fonts they use. A payment or withdrawal page posts its button to its own address; the
 * action is carried out, and then the page is drawn from the status found afterwards. While that
 * is pending there are buttons, and after that only a closing sentence. An unknown id ends in the
 * 404 that Missing makes.
 */
using Practice.Identity;
using Practice.Rules;
using Practice.Shop;
using Practice.Withdrawals;

namespace Practice.Pages;

/// <summary>What other companies would show inside the app or beside it.</summary>
public static class PageEndpoints
{
    /// <summary>
    /// The keys are the last part of the address under /legal. The texts are in English and are
    /// translated when the page is shown. The terms are not among them, as they have a file for
    /// each language.
    /// </summary>
    static readonly Dictionary<string, (string Title, string Text)> LegalTexts = new()
    {
        ["privacy"] = ("Privacy", "Everything stays on this computer, in the practice server's folder. Delete the folder, and it is gone."),
        ["disclosure"] = ("Disclosure", "What you tell us about yourself is compared with public records. The odds: the claw brings up nearly every ball that its lamp lights, and hardly one from the dark."),
        ["wagering"] = ("Bonus cash", "Bonus cash is played before cash and cannot be taken out."),
    };

    public static void MapPages(this IEndpointRouteBuilder app)
    {
        app.MapGet("/", (Page page) => page.Show("The practice back end", "Its switches are at /practice."));
        // Few computers have the game's letters.
        foreach (var weight in new[] { "Medium", "Black" })
            app.MapGet($"/fonts/{weight}", () => Results.File(Json.DataPath($"pages/Roboto-{weight}.ttf"), "font/ttf"));

        app.MapGet("/pay/{id}", async (string id, Page page, Orders orders) => ShowPayment(page, await orders.OpenAsync(id), orders));
        app.MapPost("/pay/{id}", async (string id, Page page, HttpContext context, Orders orders) =>
        {
            // An action that is missing or unknown matches no case, so the page is just shown
            // again.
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

            // Looked up anew, after the action, so that the page shows the status it led to.
            return ShowPayment(page, orders.Find(id), orders);
        });

        app.MapGet("/cash-out/{id}", (string id, Page page, WithdrawalDesk desk) =>
        {
            // Comes before the lookup, so that the page is drawn from what is there after the
            // opening was noted.
            desk.MarkOpened(id);
            return ShowWithdrawal(page, desk.Find(id));
        });
        app.MapPost("/cash-out/{id}", async (string id, Page page, HttpContext context, WithdrawalDesk desk) =>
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

            return ShowWithdrawal(page, desk.Find(id));
        });

        // The check has to belong to a player before the camera page is shown.
        app.MapGet("/identity/{check}", (string check, Page page, IdentityDesk desk) => desk.PlayerOfPhoto(check) is null ? throw Missing() : page.ShowMore(
            "Your document", "Hold it into the picture. The photo never leaves this page.", "camera.html", ("finish", "Finish"), ("fail", "Fail")));
        app.MapPost("/identity/{check}", async (string check, Page page, HttpContext context, IdentityDesk desk) =>
        {
            // Whatever is not "finish" counts as failed, a missing action included.
            var isComplete = await Page.ActionAsync(context) == "finish";
            // This is not awaited, so the page can answer while the document is still being looked
            // at. The player is looked up before the call, so an unknown check still gives the
            // 404.
            _ = desk.FinishPhotoAsync(desk.PlayerOfPhoto(check) ?? throw Missing(), isComplete);
            return page.Show("Thank you", isComplete ? "We are looking at your document." : "That did not work.");
        });

        // Routing prefers this fixed address to the pattern below, whatever their order. Every
        // language that a page can have needs its own terms file.
        app.MapGet("/legal/terms", (Page page) => page.Show("Terms", File.ReadAllText(Json.DataPath($"pages/terms.{page.Language}.txt"))));
        app.MapGet("/legal/{name}", (string name, Page page) =>
            LegalTexts.TryGetValue(name, out var legal) ? page.Show(legal.Title, legal.Text) : throw Missing());
    }

    /// <summary>
    /// Say puts values in as they are, so the pack's title is translated by a call of its own
    /// first.
    /// </summary>
    static IResult ShowPayment(Page page, Orders.Order? order, Orders orders) => order switch
    {
        null => throw Missing(),
        { Status: "pending" } => page.Show(
            page.Say("Pay {0}", Pack.InDollars(order.Price)), page.Say("For \"{0}\".", page.Say(orders.PackOf(order.PackId).Title)),
            ("pay", "Pay"), ("decline", "Decline"), ("cancel", "Cancel")),
        _ => ShowEnd(page, "Your order", order.Status),
    };

    /// <summary>
    /// Waiting for approval is no longer pending, so it gets the closing page without buttons.
    /// </summary>
    static IResult ShowWithdrawal(Page page, WithdrawalDesk.Withdrawal? withdrawal) => withdrawal switch
    {
        null => throw Missing(),
        { Status: "pending" } => page.Show(
            page.Say("Take out {0}", Pack.InDollars(withdrawal.Amount)), "Where the money would go is asked here.",
            ("confirm", "Confirm"), ("wait", "Wait for approval"), ("reject", "Reject"), ("cancel", "Cancel")),
        _ => ShowEnd(page, "Your withdrawal", withdrawal.Status),
    };

    /// <summary>
    /// The status is turned into words before it is translated: "awaiting_approval" is looked up as
    /// "awaiting approval", so translations have to be listed under the form with blanks.
    /// </summary>
    static IResult ShowEnd(Page page, string title, string status) =>
        page.Show(title, page.Say("It is {0}. You can go back to the game.", page.Say(status.Replace('_', ' '))));

    /// <summary>
    /// Returned and not thrown here, so that callers can write the throw inside an expression,
    /// after ?? or in a switch arm.
    /// </summary>
    static Refusal Missing() => new(404, "There is no such page", status: StatusCodes.Status404NotFound);
}
