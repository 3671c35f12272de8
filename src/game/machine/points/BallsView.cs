/*
 * Builds one row for each BallColor up front and keeps it in a dictionary. SetBallValues then only
 * fills, shows and hides rows, so it can be called again for another game without building
 * anything.
 */
namespace Game.Machines;

/// <summary>What a ball of each colour is worth, in a row for each.</summary>
public sealed class BallsView : Component
{
    readonly Dictionary<BallColor, (SceneObject Row, Label Name, Label Points)> rows = [];

    public static BallsView Create(SceneObject parent)
    {
        var view = Build.Column(parent, 20).Object.Add<BallsView>();
        foreach (var color in Enum.GetValues<BallColor>())
        {
            var row = Build.Box(view.Object, Boxes.ListRow(), $"{color}").Sized(852, 116).Object;
            Build.Picture(row, $"ball-{color}".ToLowerInvariant()).At(14, 0, 92, 92, Alignment.MiddleLeft);
            var name = Build.Text(row, "", TextStyles.RowTitle, TextAlign.Left).Fill(130, 0, 330);
            var points = Build.Text(row, "", TextStyles.Prize(52), TextAlign.Right).Fill(520, 0, 36);
            view.rows[color] = (row, name, points);
        }

        return view;
    }

    public void SetBallValues(IReadOnlyDictionary<BallColor, int> values)
    {
        foreach (var (color, (row, name, points)) in rows)
        {
            // A colour without a value hides its row; worth is then 0, and the texts below are
            // still set, unseen.
            row.IsActive = values.TryGetValue(color, out var worth);
            name.Text = LocalizationService.Get($"machine_{color}_ball".ToLowerInvariant());
            // The singular is for exactly 1: 0 and 5 both take the plural.
            points.Text = $"{worth} {LocalizationService.Get(worth == 1 ? LocKeys.Points.Single : LocKeys.Points.Plural)}";
        }
    }
}
