/*
 * Maps the GET routes for the pictures and for the recorded tutorial. A picture's name goes
 * through PictureFiles, which knows only its own drawings; the tutorial files have fixed names,
 * and Recorded turns a missing one into a 404 Refusal. The steps are parsed afresh for each
 * request, because Words.Translate changes the tree in place for the language asked for.
 */
using System.Text.Json.Nodes;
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

        app.MapGet("/files/tutorial/match.mp4", () => Results.File(Recorded("match.mp4"), "video/mp4", enableRangeProcessing: true));
        app.MapGet("/files/tutorial/steps.json", (string? language) =>
        {
            var steps = JsonNode.Parse(File.ReadAllText(Recorded("steps.json")));
            Words.Translate(steps, language);
            return Results.Json(steps);
        });
    }

    static string Recorded(string file) => Json.DataPath($"tutorial/{file}") is var path && File.Exists(path)
        ? path
        : throw new Refusal(404, "Not recorded yet", status: StatusCodes.Status404NotFound);
}
