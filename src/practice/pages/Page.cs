using System.Net;

namespace Practice.Pages;

/// <summary>A plain page with a few buttons that post to the page itself.</summary>
public static class Page
{
    public static IResult Show(string title, string text, params (string Action, string Label)[] buttons) => ShowMore(title, text, "", buttons);

    /// <param name="more">Goes as it stands between the text and the buttons.</param>
    public static IResult ShowMore(string title, string text, string more, params (string Action, string Label)[] buttons) => Results.Text(
        File.ReadAllText(Json.DataPath("pages/page.html"))
            .Replace("{buttons}", string.Concat(buttons.Select(button =>
                $"""<button name="action" value="{button.Action}">{WebUtility.HtmlEncode(button.Label)}</button>""")))
            .Replace("{more}", more)
            .Replace("{title}", WebUtility.HtmlEncode(title))
            .Replace("{text}", WebUtility.HtmlEncode(text)),
        "text/html; charset=utf-8");

    public static async Task<string> ActionAsync(HttpContext context) => (await context.Request.ReadFormAsync())["action"].ToString();
}
