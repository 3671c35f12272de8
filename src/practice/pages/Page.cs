using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;
using Practice.Rules;

namespace Practice.Pages;

/// <summary>A plain page with a few buttons that post to the page itself, in the language that its reader's browser asks for.</summary>
public sealed partial class Page(string language)
{
    public string Language => language;

    public static ValueTask<Page> BindAsync(HttpContext context) => new(new Page(Words.Choose(context.Request.GetTypedHeaders().AcceptLanguage)));

    public static async Task<string> ActionAsync(HttpContext context) => (await context.Request.ReadFormAsync())["action"].ToString();

    /// <summary>For a text that has values in it; all others are translated when they are shown.</summary>
    public string Say(string english, params object[] values) =>
        string.Format(CultureInfo.InvariantCulture, Words.In(language, english), values);

    public IResult Show(string title, string text, params (string Action, string Label)[] buttons) => ShowMore(title, text, "", buttons);

    /// <param name="more">A file that goes between the text and the buttons.</param>
    public IResult ShowMore(string title, string text, string more, params (string Action, string Label)[] buttons) => Results.Text(
        Read("page.html")
            .Replace("{language}", language)
            .Replace("{buttons}", string.Concat(buttons.Select(button =>
                $"""<button name="action" value="{button.Action}">{Write(button.Label)}</button>""")))
            .Replace("{more}", more.Length > 0 ? Read(more) : "")
            .Replace("{title}", Write(title))
            .Replace("{text}", Write(text)),
        "text/html; charset=utf-8");

    /// <summary>What a file says stands in it in English, between two pairs of braces.</summary>
    string Read(string file) =>
        WhatIsSaid().Replace(File.ReadAllText(Json.DataPath($"pages/{file}")), said => Write(said.Groups[1].Value));

    string Write(string english) => WebUtility.HtmlEncode(Words.In(language, english));

    [GeneratedRegex("{{(.+?)}}")]
    private static partial Regex WhatIsSaid();
}
