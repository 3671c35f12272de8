/*
 * Arranges an object's active children in a row, a column or a grid, one axis at a time. Preferred
 * tells what length the group would like; Place sets the children's places and, where
 * SizesChildren names the axis, their sizes. Both start from Children and, outside a grid, measure
 * with Length, and Place writes through Put. A grid takes its number of columns from the group's
 * present width, so the width must be settled before the vertical axis is measured or placed.
 */
using System.Numerics;

namespace Engine;

public enum Direction
{
    Horizontal,
    Vertical,
    Grid,
}

/// <summary>Nine places; the thirds go left to right, the rows top to bottom.</summary>
public enum Alignment
{
    /// <summary>
    /// Place reads the third as value % 3 and the row as value / 3, so the order must stay:
    /// LowerCenter is 7, which gives 1 and 2.
    /// </summary>
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}

public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all)
        : this(all, all, all, all)
    {
    }
}

/// <summary>Puts its object's children in a row, a column or a grid.</summary>
public sealed class LayoutGroup : Component
{
    public Direction Direction { get; set => Layout.Set(this, ref field, value); }
    public Padding Padding { get; set => Layout.Set(this, ref field, value); }
    public Vector2 Spacing { get; set => Layout.Set(this, ref field, value); }

    /// <summary>Size of a child in a grid.</summary>
    public Vector2 CellSize { get; set => Layout.Set(this, ref field, value); } = new(100);
    public Alignment Alignment { get; set => Layout.Set(this, ref field, value); }

    /// <summary>Axes along which the children get the size that they would like.</summary>
    public Axes SizesChildren { get; set => Layout.Set(this, ref field, value); }

    /// <summary>Axes along which the room left over is dealt out evenly.</summary>
    public Axes SharesRoom { get; set => Layout.Set(this, ref field, value); }

    internal float Preferred(Axis axis)
    {
        var children = Children();
        var around = axis == Axis.Horizontal ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;
        var gap = axis == Axis.Horizontal ? Spacing.X : Spacing.Y;
        // Also keeps Max from failing on an empty sequence and Columns from getting a count of 0.
        if (children.Count == 0)
            return around;
        if (Direction == Direction.Grid)
        {
            var columns = Columns(children.Count);
            var cells = axis == Axis.Horizontal ? columns : (children.Count + columns - 1) / columns;
            return around + cells * Along(CellSize, axis) + (cells - 1) * gap;
        }

        var lengths = children.Select(c => Length(c, axis));
        // Lengths and gaps add up along the direction, while across it the longest child decides:
        // 50 and 80 with a gap of 10 give 140 or 80, plus padding.
        return around + (IsAlong(axis) ? lengths.Sum() + gap * (children.Count - 1) : lengths.Max());
    }

    internal void Place(Axis axis)
    {
        var children = Children();
        if (children.Count == 0)
            return;
        var room = Along(Transform.Rect.Size, axis);
        var (before, after) = axis == Axis.Horizontal ? (Padding.Left, Padding.Right) : (Padding.Top, Padding.Bottom);
        var gap = axis == Axis.Horizontal ? Spacing.X : Spacing.Y;
        // 0, 1 or 2: multiplied by the free room and halved, it puts none, half or all of that
        // room before the children.
        var side = axis == Axis.Horizontal ? (int)Alignment % 3 : (int)Alignment / 3;
        if (Direction == Direction.Grid)
        {
            var columns = Columns(children.Count);
            var cells = axis == Axis.Horizontal ? Math.Min(columns, children.Count) : (children.Count + columns - 1) / columns;
            var cell = Along(CellSize, axis);
            var start = before + (room - before - after - cells * cell - (cells - 1) * gap) * side / 2;
            for (var i = 0; i < children.Count; i++)
                Put(children[i], axis, start + (axis == Axis.Horizontal ? i % columns : i / columns) * (cell + gap), cell);
            return;
        }

        var sizes = SizesChildren.HasFlag(Flag(axis));
        var shares = SharesRoom.HasFlag(Flag(axis));
        // Fixed in an array before the first Put, which changes the sizes that Length reads.
        var lengths = children.Select(c => Length(c, axis)).ToArray();
        if (!IsAlong(axis))
        {
            for (var i = 0; i < children.Count; i++)
            {
                // Across the direction, SharesRoom counts only together with SizesChildren: the
                // child then fills the room within the padding.
                var length = sizes && shares ? room - before - after : lengths[i];
                Put(children[i], axis, before + (room - before - after - length) * side / 2, sizes ? length : null);
            }

            return;
        }

        // Negative when the children do not fit: nothing is shared out then, and without
        // SharesRoom a centred row sticks out equally at both ends.
        var left = room - before - after - lengths.Sum() - gap * (children.Count - 1);
        var each = shares ? Math.Max(0, left) / children.Count : 0;
        var at = before + (shares ? 0 : left * side / 2);
        for (var i = 0; i < children.Count; i++)
        {
            var length = lengths[i] + (sizes ? each : 0);
            // A sized child grows by its share, any other is aligned within it. In a room of 300,
            // two children of 50 with a gap of 10 get 95 each: they become 145 long, or sit 47.5
            // into their share when centred.
            Put(children[i], axis, at + (sizes ? 0 : each * side / 2), sizes ? length : null);
            at += lengths[i] + each + gap;
        }
    }

    internal int LastSignature { get; set; }

    /// <summary>Changes whenever the children need to be placed anew.</summary>
    internal int Signature()
    {
        var hash = new HashCode();
        hash.Add(Transform.Rect.Size);
        foreach (var child in Transform.Children)
            if (child.Object.IsActiveInScene)
                hash.Add(child.Rect.Size);
        return hash.ToHashCode();
    }

    protected override void OnEnable() => Layout.Mark(Transform);

    static Axes Flag(Axis axis) => axis == Axis.Horizontal ? Axes.Horizontal : Axes.Vertical;

    static float Along(Vector2 size, Axis axis) => axis == Axis.Horizontal ? size.X : size.Y;

    // From the group's left or upper edge.
    static void Put(RectTransform child, Axis axis, float at, float? length)
    {
        if (length is { } wanted)
            child.SetSize(axis, wanted);
        // Read before the anchors move, because the rectangle depends on them; once both anchors
        // meet, the size delta is the size itself.
        var size = Along(child.Rect.Size, axis);
        if (axis == Axis.Horizontal)
        {
            child.AnchorMin = child.AnchorMin with { X = 0 };
            child.AnchorMax = child.AnchorMax with { X = 0 };
            child.SizeDelta = child.SizeDelta with { X = size };
            child.AnchoredPosition = child.AnchoredPosition with { X = at + size * child.Pivot.X };
        }
        else
        {
            child.AnchorMin = child.AnchorMin with { Y = 1 };
            child.AnchorMax = child.AnchorMax with { Y = 1 };
            child.SizeDelta = child.SizeDelta with { Y = size };
            // Y grows upwards from the upper edge: at 10, a child of 40 with its pivot in the
            // middle gets -30.
            child.AnchoredPosition = child.AnchoredPosition with { Y = -at - size * (1 - child.Pivot.Y) };
        }
    }

    /// <summary>
    /// Also true for a grid on the vertical axis, so callers must deal with grids first.
    /// </summary>
    bool IsAlong(Axis axis) => Direction == Direction.Horizontal == (axis == Axis.Horizontal);

    float Length(RectTransform child, Axis axis)
    {
        var now = Along(child.Rect.Size, axis);
        if (!SizesChildren.HasFlag(Flag(axis)))
            return Layout.Fits(child, axis) ? Layout.Preferred(child, axis) : now;
        // A child that grew with the room it was given must be able to shrink again.
        return Layout.Preferred(child, axis, SharesRoom.HasFlag(Flag(axis)) ? 0 : now);
    }

    int Columns(int count)
    {
        // One gap is added because n columns have only n - 1 gaps: a width of 320 with cells of
        // 100 and gaps of 10 gives 330 / 110 = 3. The 0.01 below keeps a rounding error from
        // costing a column.
        var room = Transform.Rect.Width - Padding.Left - Padding.Right + Spacing.X;
        return Math.Clamp((int)((room + 0.01f) / (CellSize.X + Spacing.X)), 1, count);
    }

    List<RectTransform> Children() =>
        [.. Transform.Children.Where(c => c.Object.IsActive && c.Object.Get<LayoutElement>() is not { IgnoresLayout: true })];
}
