/*
 * Serves the content catalogue as JSON and each file's bytes by key, both out of the memory of
 * ContentCatalogue. An unknown key ends in a Refusal with status 404.
 */
using Practice.Rules;

namespace Practice.Content;

public static class ContentEndpoints
{
    public static void MapContent(this IEndpointRouteBuilder app)
    {
        app.MapGet("/content/catalog.json", (ContentCatalogue content) => Results.Json(new { content.Version, content.Files }, Json.Options));
        app.MapGet("/content/{key}", (string key, ContentCatalogue content) => content.Find(key) is { } file
            ? Results.Bytes(file, "application/octet-stream")
            : throw new Refusal(404, "No such content", status: StatusCodes.Status404NotFound));
    }
}
