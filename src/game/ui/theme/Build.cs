namespace Game.Ui;

/// <summary>Makes every control that is seen more than once. Each gives back the component that one works with.</summary>
public static partial class Build
{
    /// <summary>An empty object to hold others.</summary>
    public static RectTransform Group(SceneObject parent, string name = "Group") => new SceneObject(name, parent).Transform;

    /// <summary>A drawing of assets/art, by its name without the ending.</summary>
    public static Image Picture(SceneObject parent, string art, float size = 100) => Add<Image>(parent, art, picture =>
    {
        picture.Sprite = Art(art);
        picture.TakesTouches = false;
    }).Sized(size, size);

    /// <summary>What lies behind every menu, whatever the shape of the window.</summary>
    public static Image Backdrop(SceneObject parent) => Box(parent, Boxes.Covering("backdrop", Art("backdrop")!), "Backdrop").Fill();

    /// <summary>A surface: see <see cref="Boxes"/>.</summary>
    public static Image Box(SceneObject parent, Sprite look, string name = "Box") => Add<Image>(parent, name, box => box.Sprite = look);

    /// <summary>A text as large as it wants to be; placed with a width it shrinks to fit, then ends in "…".</summary>
    public static Label Text(SceneObject parent, string text, TextStyle style, TextAlign align = TextAlign.Center)
    {
        var label = Add<Label>(parent, "Text", l => (l.Text, l.Style, l.Align, l.Overflow) = (text, style, align, Overflow.Ellipsis));
        var size = label.PreferredSize();
        return label.Sized(size.X, size.Y);
    }

    /// <summary>Sentences, over as many lines as they need; in the middle all are about equally long.</summary>
    public static Label Reading(SceneObject parent, string text, TextStyle? style = null, TextAlign align = TextAlign.UpperLeft)
    {
        var label = Text(parent, text, style ?? TextStyles.Reading, align);
        label.Wraps = true;
        label.HasEvenLines = align is TextAlign.Center or TextAlign.UpperCenter;
        return label;
    }

    /// <summary>Children side by side, each as large as it wants to be, in the middle.</summary>
    public static LayoutGroup Row(SceneObject parent, float gap = 16, Alignment alignment = Alignment.MiddleCenter) =>
        Line(parent, "Row", Direction.Horizontal, gap, alignment);

    /// <summary>Children below each other.</summary>
    public static LayoutGroup Column(SceneObject parent, float gap = 16, Alignment alignment = Alignment.UpperCenter) =>
        Line(parent, "Column", Direction.Vertical, gap, alignment);

    /// <summary>A column as high as it needs to be, which scrolls over the room of its parent.</summary>
    public static SceneObject ScrollingColumn(SceneObject parent, Padding padding, float gap)
    {
        var column = Column(Group(parent, "List").Object, gap);
        (column.Padding, column.SharesRoom) = (padding, Axes.Horizontal);
        column.Object.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);
        Scroll(column.Transform).Fill();
        return column.Object;
    }

    /// <summary>Lets something scroll over the room of its parent: it gets as wide, and hangs from the top.</summary>
    public static ScrollView Scroll(RectTransform content)
    {
        var place = content.Parent!;
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), default);
        place.Object.Add<Mask>();
        // Takes the finger between the things that scroll.
        place.Object.Add<Image>().Color = Color.Clear;
        return place.Object.Add<ScrollView>(view => (view.Viewport, view.Content) = (place, content));
    }

    public static Sprite? Art(string name) => Sprite.Load($"art/{name}.svg");

    static LayoutGroup Line(SceneObject parent, string name, Direction direction, float gap, Alignment alignment) => Add<LayoutGroup>(parent, name, group =>
        (group.Direction, group.Spacing, group.Alignment, group.SizesChildren) = (direction, new(gap), alignment, Axes.Both));

    static T Add<T>(SceneObject parent, string name, Action<T>? fill = null)
        where T : Component, new() => new SceneObject(name, parent).Add(fill);
}
