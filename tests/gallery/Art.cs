/*
 * Lays out each SVG file of the art folder in a grid, sorted by name in ordinal order so that the
 * page looks the same on every machine.
 */
using static Game.Ui.Build;

/// <summary>Every drawing there is.</summary>
static class Art
{
    const int Columns = 9;

    public static void Build(SceneObject page)
    {
        Backdrop(page);
        var files = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets/art"), "*.svg").Select(f => Path.GetFileNameWithoutExtension(f)).Order(StringComparer.Ordinal);
        // Nine to a row: the tenth drawing has index 9 and starts the second row at 10, 144.
        foreach (var (i, art) in files.Index())
            Picture(page, art).At(10 + i % Columns * 118, 10 + i / Columns * 134, 106, 106);
    }
}
