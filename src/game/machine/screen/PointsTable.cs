/*
 * Shows each ball colour as a picture with its points written on it, in a dark box of fixed size.
 * Create makes the box empty; SetBallValues fills it anew for each match.
 */
namespace Game.Machines;

/// <summary>What the balls are worth, small enough to stay in view during a match.</summary>
public sealed class PointsTable : Component
{
    const int BallsInFirstRow = 3;

    public static PointsTable Create(SceneObject parent)
    {
        var table = Build.Column(parent, 8).Object.Add<PointsTable>().At(22, 446, 324, 224);
        table.Object.Get<LayoutGroup>()!.Alignment = Alignment.MiddleCenter;
        table.Object.Add<Image>(ground => (ground.Sprite, ground.TakesTouches) = (Boxes.Flat(Palette.Ink.WithAlpha(0.69f), 44), false));
        return table;
    }

    public void SetBallValues(IReadOnlyDictionary<BallColor, int> values)
    {
        // The panel is pooled, so rows of the last match may still be here. They are copied first,
        // because destroying them changes the list being walked.
        foreach (var row in Transform.Children.ToArray())
            row.Object.Destroy();
        // Five colours give a row of three and a row of two, in the dictionary's own order.
        foreach (var balls in values.Chunk(BallsInFirstRow))
        {
            var row = Build.Row(Object, 6);
            foreach (var (color, points) in balls)
            {
                var ball = Build.Picture(row.Object, $"ball-{color}".ToLowerInvariant(), 92);
                ball.Object.Add<LayoutElement>(element => element.PreferredSize = new(92));
                Build.Text(ball.Object, $"{points}", TextStyles.Black(48) with { Outline = 0.15f, OutlineDrop = 0.09f, OutlineColor = Palette.Ink }).Fill();
            }
        }
    }
}
