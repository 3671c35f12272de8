namespace Game.Ui;

/// <summary>The look that tooltips share: paper with an arrow on its upper edge, as large as its lines.</summary>
internal static class BubblePaper
{
    /// <param name="arrow">Its place, from the left (0) to the right (1); there the bubble is placed.</param>
    public static T Add<T>(SceneObject parent, float arrow = 0.5f)
        where T : BubbleBoxItem, new()
    {
        var bubble = Build.Box(parent, Boxes.SpeechBubble(arrow), typeof(T).Name).Object.Add<T>();
        bubble.Transform.Pivot = new(arrow, 1);
        bubble.Object.Add<LayoutGroup>(lines =>
            (lines.Direction, lines.Padding, lines.Spacing, lines.SizesChildren) = (Direction.Vertical, new(36, 28, 44, 28), new(12), Axes.Both));
        bubble.Object.Add<ContentFitter>();
        return bubble;
    }

    public static Label AddAmount(BubbleBoxItem bubble, string? art)
    {
        var line = Build.Row(bubble.Object, 16);
        if (art is not null)
            Build.Picture(line.Object, art, 72);
        return Build.Text(line.Object, "", TextStyles.Black(42).In(Palette.Ink));
    }
}
