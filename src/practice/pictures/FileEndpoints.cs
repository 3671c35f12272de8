using Practice.Rules;

namespace Practice.Pictures;

/// <summary>Plain files. Only names that are on the list lead anywhere.</summary>
public static class FileEndpoints
{
    public static void MapFiles(this IEndpointRouteBuilder app)
    {
        app.MapGet("/files/{name}.png", (string name, HttpContext context, PictureFiles pictures) =>
            pictures.Find(name) is { } picture
                ? Answer.WriteAsync(context, picture, "image/png")
                : throw new Refusal(404, "No such picture", status: StatusCodes.Status404NotFound)).Caches(Caching.Shared);

        foreach (var (file, type) in new[] { ("steps.json", "application/json"), ("match.mp4", "video/mp4") })
        {
            app.MapGet($"/files/tutorial/{file}", () => File.Exists(Json.DataPath($"tutorial/{file}"))
                ? Results.File(Json.DataPath($"tutorial/{file}"), type, enableRangeProcessing: true)
                : throw new Refusal(404, "Not recorded yet", status: StatusCodes.Status404NotFound));
        }
    }
}
