/*
 * Puts what a handler returns into a JSON envelope of data and errors, and writes bodies with
 * their caching headers. Wrap, an endpoint filter, makes an Answer of plain data; ExecuteAsync
 * serializes and translates it; WriteAsync, which also serves the pictures, sends the bytes or a
 * 304. A refusal given to the constructor sets the status and becomes the one entry in errors.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace Practice.Rules;

/// <summary>The envelope of every game call, with the tag that lets the app keep an unchanged answer.</summary>
public sealed class Answer(object? data, Refusal? refusal = null) : IResult
{
    public static readonly object Ok = new { Status = "ok" };
    public static readonly object Success = new { Success = true };

    /// <summary>An answer can get lost: whoever asks for the same again within this time means the first one.</summary>
    public static readonly TimeSpan RepeatTime = TimeSpan.FromMinutes(2);

    /// <summary>
    /// A result that writes itself passes unwrapped. Null and Results.Empty, which a handler
    /// without a return value yields, become an empty object, so the app still finds data.
    /// </summary>
    public static async ValueTask<object?> Wrap(EndpointFilterInvocationContext call, EndpointFilterDelegate next) =>
        await next(call) switch
        {
            IResult bare when bare != Results.Empty => bare,
            IResult or null => new Answer(new { }),
            var data => new Answer(data),
        };

    public Task ExecuteAsync(HttpContext context)
    {
        context.Response.StatusCode = refusal?.Status ?? StatusCodes.Status200OK;
        object[] errors = refusal is null ? [] : [new { refusal.Code, refusal.Message, refusal.Details }];
        var answer = JsonSerializer.SerializeToNode(new { data, errors }, Json.Options);
        // Translation comes before WriteAsync hashes the body, so a text that differs by language
        // gets a different tag.
        Words.Translate(answer, context.Request.Headers.AcceptLanguage);
        return WriteAsync(context, JsonSerializer.SerializeToUtf8Bytes(answer, Json.Options), "application/json; charset=utf-8");
    }

    public static async Task WriteAsync(HttpContext context, byte[] body, string type)
    {
        var response = context.Response;
        var caching = context.GetEndpoint()?.Metadata.GetMetadata<Caching>() ?? Caching.Private;
        // Only a GET answered with 200 gets a tag; an endpoint without Caching metadata counts as
        // Private.
        if (HttpMethods.IsGet(context.Request.Method) && response.StatusCode == StatusCodes.Status200OK && caching.HasTag)
        {
            // The first 32 hex digits of the hash, 128 bits; the quotes belong to the tag, as HTTP
            // wants it.
            var tag = $"\"{Convert.ToHexStringLower(SHA256.HashData(body))[..32]}\"";
            response.Headers.ETag = tag;
            response.Headers.CacheControl = caching.Header(context.RequestServices.GetRequiredService<Control.SwitchBoard>().Current.CacheSeconds);
            // The header may list several tags, hence Contains. The 304 keeps the headers set
            // above but has no body, so it returns before type and length are set.
            if (context.Request.Headers.IfNoneMatch.ToString().Contains(tag))
            {
                response.StatusCode = StatusCodes.Status304NotModified;
                return;
            }
        }

        response.ContentType = type;
        response.ContentLength = body.Length;
        await response.Body.WriteAsync(body, context.RequestAborted);
    }
}
