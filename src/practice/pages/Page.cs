using System.Net;

namespace Practice.Pages;

/// <summary>A plain page with a few buttons that post to the page itself.</summary>
public static class Page
{
    public static IResult Show(string title, string text, params (string Action, string Label)[] buttons) => Results.Text(
        File.ReadAllText(Json.DataPath("pages/page.html"))
            .Replace("{buttons}", string.Concat(buttons.Select(button =>
                $"""<button name="action" value="{button.Action}">{WebUtility.HtmlEncode(button.Label)}</button>""")))
            .Replace("{title}", WebUtility.HtmlEncode(title))
            .Replace("{text}", WebUtility.HtmlEncode(text)),
        "text/html; charset=utf-8");

    public static async Task<string> ActionAsync(HttpContext context) => (await context.Request.ReadFormAsync())["action"].ToString();
}
