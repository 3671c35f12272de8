namespace Game.Tutorial;

/// <summary>A sheet of paper with a word about something on the screen; the mascot brings it, and its arrow points there.</summary>
public sealed class HintsPopUp : Component
{
    const float Margin = 56, Above = 54, Below = 62, Inset = 60, ArrowWidth = 100, ArrowHeight = 60, ArrowOverlap = 5;

    /// <summary>Between the paper and a thing above it.</summary>
    const float RoomForMascot = 300, RoomForArrow = 110;

    Label hintText = null!;
    Image arrow = null!;
    SceneObject holder = null!;

    public static HintsPopUp Create(SceneObject parent)
    {
        var paper = Build.Box(parent, Boxes.HintPaper(), "Hint").Object;
        return paper.Add<HintsPopUp>(hint =>
        {
            hint.holder = Build.Group(paper, "Holder").Object;
            Build.Mascot(hint.holder, 220);
            hint.arrow = Build.Picture(paper, "bubble-arrow");
            hint.hintText = Build.Reading(paper, "", new TextStyle(FontWeight.Bold, 50, Palette.Ink) { LineHeight = 1.28f }, TextAlign.Center);
            paper.IsActive = false;
        });
    }

    /// <param name="hole">Of the screen that the paper lies on.</param>
    /// <param name="below">Room between the paper and a thing below it.</param>
    /// <param name="above">The same for a thing above it, where mascot and arrow need less.</param>
    public void Show(string text, Rect hole, float below = 170, float above = 0)
    {
        var screen = Transform.Parent!.Rect;
        var width = screen.Width - Margin * 2;
        hintText.Text = text;
        var textHeight = hintText.PreferredSize(width - Inset * 2).Y;
        var height = Above + textHeight + Below;
        var pointsUp = hole.YMin - screen.YMin > screen.YMax - hole.YMax;

        // The arrow stands where the thing is, the mascot at the other end; its rope must not hang over what is lit.
        var x = Math.Clamp(hole.Center.X - screen.XMin - Margin, Inset + ArrowWidth, width - Inset - ArrowWidth);
        var rope = x > width / 2 ? 190 : width - 190;
        holder.IsActive = !pointsUp || Math.Abs(screen.XMin + Margin + rope - hole.Center.X) > hole.Width / 2;
        holder.Transform.AnchoredPosition = new(rope - width / 2, height / 2);
        var top = pointsUp ? screen.YMax - hole.YMin + Math.Max(holder.IsActive ? RoomForMascot : RoomForArrow, above) : screen.YMax - hole.YMax - below - height;
        this.At(Margin, top, width, height);
        arrow.At(x - ArrowWidth / 2, pointsUp ? ArrowOverlap - ArrowHeight : height - ArrowOverlap, ArrowWidth, ArrowHeight);
        arrow.Transform.LocalScale = new(1, pointsUp ? -1 : 1, 1);
        hintText.At(Inset, Above, width - Inset * 2, textHeight);
        Object.IsActive = true;
    }

    public void Hide() => Object.IsActive = false;
}
