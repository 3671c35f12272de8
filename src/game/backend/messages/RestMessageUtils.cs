/*
 * Turns requests, responses and failures into log text, with tokens masked and bodies withheld
 * where the address is a personal one. GetExceptionMessage and GetPrettyResponse build the two
 * kinds of entry; both go through Describe, which works on the copy from RedactRequest, and both
 * ask IsPersonal about the address. TryRedactJson does the masking for requests and responses
 * alike; where it cannot parse a text that may hold a token, its callers drop the text. No state
 * is kept between calls.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Backend;

/// <summary>Requests and answers as they may stand in a log that players send to support: without secrets.</summary>
public static class RestMessageUtils
{
    const int SENSITIVE_VISIBLE_CHARS = 6;
    const int LongestLoggedBody = 1000;
    const string AUTHORIZATION_HEADER = "Authorization";
    const string BEARER_PREFIX = "Bearer ";
    const string UnparseableBody = "<body not logged: unparseable, may hold a credential>";
    const string PersonalBody = "<body not logged: personal data>";

    static readonly string[] SensitiveBodyKeys = ["fcmToken", "token", "accessToken", "refreshToken", "idToken"];

    // Birth dates, numbers of documents, one-time codes, whereabouts, letters to support.
    static readonly string[] PersonalPaths = ["/api/kyc/", "/api/geocomply/validations", "/api/customer-support/ticket"];

    public static string GetExceptionMessage(ApiException exception, HttpRequest request, string? readerMessage = null)
    {
        // The reader quotes the value it could not read.
        var prefix = string.IsNullOrEmpty(readerMessage) || IsPersonal(request) ? "" : readerMessage + "\n";
        return $"{prefix}{request.BuildUrl()}\n{Describe(request)}\n{exception}";
    }

    public static string GetPrettyResponse(HttpRequest request, HttpResponse response)
    {
        var headers = Json.Write(response.Headers);
        var body = IsPersonal(request) ? PersonalBody : GetPrettyBody(response.Body);
        return $"{request.BuildUrl()}\n{Describe(request)}\nResponse: {response.StatusCode} {response.Message}\n{headers}\n{body}";
    }

    /// <summary>A log full of catalogues and translations helps nobody: of a long one only the beginning.</summary>
    public static string? GetPrettyBody(string? body)
    {
        // Redaction comes first: a text cut at 1000 characters would no longer parse, so
        // TryRedactJson could not find the tokens in it.
        body = RedactBody(body);
        // The length is that of the redacted body: 1001 characters are cut, 1000 are still
        // indented. Null fails the comparison and stays null.
        return body?.Length > LongestLoggedBody ? $"{body[..LongestLoggedBody]}… ({body.Length} characters)" : PrettifyJson(body);
    }

    public static HttpRequest RedactRequest(HttpRequest request)
    {
        var payload = request.Payload ?? default;
        if (payload is { Type: ContentType.Json, Bytes.Length: > 0 })
        {
            // A payload that mentions a token but does not parse gives way to the default, and
            // Describe then writes no payload.
            payload = TryRedactJson(Encoding.UTF8.GetString(payload.Bytes), out var redacted)
                ? HttpPayload.FromJson(redacted)
                : default;
        }

        return new HttpRequest(request.Method, request.BaseUrl, request.Path, payload, RedactHeaders(request.Headers), request.Query);
    }

    /// <summary>
    /// The caller's dictionary stays unchanged: without an Authorization value the same instance
    /// comes back, otherwise a copy. The key keeps the spelling found, so the masked value replaces
    /// the entry and adds no second one. "bearer abcdefghij" becomes "Bearer abcdef…(len 10)".
    /// </summary>
    [return: NotNullIfNotNull(nameof(headers))]
    public static IDictionary<string, string?>? RedactHeaders(IDictionary<string, string?>? headers)
    {
        var name = headers?.Keys.FirstOrDefault(key => key.Equals(AUTHORIZATION_HEADER, StringComparison.OrdinalIgnoreCase));
        if (name is null || headers![name] is not { Length: > 0 } value)
            return headers;

        return new Dictionary<string, string?>(headers)
        {
            [name] = value.StartsWith(BEARER_PREFIX, StringComparison.OrdinalIgnoreCase)
                ? BEARER_PREFIX + Mask(value[BEARER_PREFIX.Length..])
                : Mask(value),
        };
    }

    public static string? RedactBody(string? body)
    {
        if (!LooksLikeJson(body))
            return body;
        return TryRedactJson(body, out var redacted) ? redacted : UnparseableBody;
    }

    /// <summary>
    /// True means that redacted may be used, changed or not; on false it still holds the unmasked
    /// input, so callers have to replace it. Strings under a listed name are masked at any depth:
    /// {"token":"abcdefgh","user":{"idToken":"xyz"}} gets "abcdef…(len 8)" and "…(len 3)".
    /// </summary>
    public static bool TryRedactJson(string json, out string redacted)
    {
        redacted = json;
        // Most bodies hold none of these words and need no parsing.
        if (!SensitiveBodyKeys.Any(key => json.Contains(key, StringComparison.OrdinalIgnoreCase)))
            return true;

        try
        {
            // RedactRequest comes here without asking LooksLikeJson, so a bare string or number
            // can arrive; it has no properties to mask.
            if (ParseJson(json) is not JContainer document)
                return true;

            var secrets = document.DescendantsAndSelf().OfType<JProperty>()
                .Where(property => SensitiveBodyKeys.Contains(property.Name, StringComparer.OrdinalIgnoreCase))
                .Select(property => property.Value)
                .OfType<JValue>()
                .Where(value => value.Value is string { Length: > 0 })
                .ToList();
            if (secrets.Count == 0)
                return true;

            foreach (var secret in secrets)
                secret.Value = Mask((string)secret.Value!);
            redacted = document.ToString(Formatting.None);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>
    /// Six characters or fewer show only their length, since the visible part would be the whole
    /// value: "abcdef" gives "…(len 6)", "abcdefg" gives "abcdef…(len 7)".
    /// </summary>
    public static string Mask(string value) => value.Length <= SENSITIVE_VISIBLE_CHARS
        ? $"…(len {value.Length})"
        : $"{value[..SENSITIVE_VISIBLE_CHARS]}…(len {value.Length})";

    public static string? PrettifyJson(string? text)
    {
        if (!LooksLikeJson(text))
            return text;
        try
        {
            return ParseJson(text).ToString(Formatting.Indented);
        }
        catch (JsonException failure)
        {
            Debug.LogError("Invalid JSON: " + failure.Message);
            return text;
        }
    }

    /// <summary>
    /// Looks at the first character after blanks and parses nothing, so "[note" passes; whoever
    /// parses afterwards must expect a JsonException.
    /// </summary>
    public static bool LooksLikeJson([NotNullWhen(true)] string? text) => text?.TrimStart() is ['{' or '[', ..];

    static string Describe(HttpRequest request)
    {
        var safe = RedactRequest(request);
        var description = new JObject { ["method"] = safe.Method.ToString() };
        if (safe.Headers is { Count: > 0 })
            description["headers"] = JObject.FromObject(safe.Headers);
        if (safe.Payload is { Bytes: { Length: > 0 } bytes, Type: var type })
        {
            var text = IsPersonal(request) ? PersonalBody : Encoding.UTF8.GetString(bytes);
            description["payload"] = type == ContentType.Json && LooksLikeJson(text) ? new JRaw(text) : text;
        }

        return description.ToString(Formatting.None);
    }

    /// <summary>
    /// Finds a listed path anywhere in the built address, whatever its case. A new endpoint with
    /// personal data needs its path in PersonalPaths, or its JSON bodies are logged with only the
    /// tokens masked.
    /// </summary>
    static bool IsPersonal(HttpRequest request)
    {
        var url = request.BuildUrl();
        return PersonalPaths.Any(path => url.Contains(path, StringComparison.OrdinalIgnoreCase));
    }

    // Dates stay as they were sent.
    static JToken ParseJson(string json)
    {
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        var document = JToken.ReadFrom(reader);
        // ReadFrom stops after the first value, so the rest is read here: "{} {}" throws, while a
        // trailing comment passes.
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonReaderException("Additional text found after the JSON document.");
        }

        return document;
    }
}
