using System.Numerics;

namespace Engine;

/// <summary>Sizes and places what stands under layout groups and content fitters: once a frame where something changed, or now.</summary>
public static class Layout
{
    static readonly HashSet<RectTransform> marked = [];

    /// <summary>Lays out this rectangle and all below it before the call returns.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        Pass(rect, Axis.Horizontal);
        Pass(rect, Axis.Vertical);
    }

    /// <summary>What the rectangle would like to have.</summary>
    public static Vector2 PreferredSize(RectTransform rect) => new(Preferred(rect, Axis.Horizontal), Preferred(rect, Axis.Vertical));

    internal static float Preferred(RectTransform rect, Axis axis) =>
        Preferred(rect, axis, axis == Axis.Horizontal ? rect.Rect.Width : rect.Rect.Height);

    /// <param name="otherwise">The length of something that says nothing of its own.</param>
    internal static float Preferred(RectTransform rect, Axis axis, float otherwise)
    {
        var element = rect.Object.Get<LayoutElement>();
        var least = element is null ? 0 : axis == Axis.Horizontal ? element.MinSize.X : element.MinSize.Y;
        var wanted = element is null ? -1 : axis == Axis.Horizontal ? element.PreferredSize.X : element.PreferredSize.Y;
        if (wanted < 0)
            wanted = rect.Object.Get<LayoutGroup>()?.Preferred(axis) ?? rect.Object.Get<ILayoutSource>()?.Preferred(axis) ?? otherwise;
        return Math.Max(least, wanted);
    }

    internal static bool Fits(RectTransform rect, Axis axis) =>
        rect.Object.Get<ContentFitter>() is { } fitter && fitter.Fits.HasFlag(axis == Axis.Horizontal ? Axes.Horizontal : Axes.Vertical);

    /// <summary>Changes a value that decides how something is laid out.</summary>
    internal static void Set<T>(Component owner, ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (owner.Object is not null)
            Mark(owner.Transform);
    }

    /// <summary>Its content or size changed: the whole layout that it is part of is done anew in this frame.</summary>
    internal static void Mark(RectTransform rect)
    {
        var top = rect;
        for (var at = rect; at is not null && (at == rect || IsPart(at)); at = at.Parent)
            top = at;
        marked.Add(top);
        Stage.Touch();

        static bool IsPart(RectTransform at) => at.Object.Get<LayoutGroup>() is not null || at.Object.Get<ContentFitter>() is not null;
    }

    internal static void RunFrame()
    {
        if (!Stage.HasChanged)
            return;
        foreach (var root in Scene.Loaded.SelectMany(s => s.Roots))
            MarkChanged(root);
        // Laying out a group may mark others that it has just settled: two rounds are enough for any tree.
        for (var round = 0; round < 2 && marked.Count > 0; round++)
        {
            var tops = marked.Where(r => r.Object.IsActiveInScene).ToArray();
            marked.Clear();
            foreach (var top in tops)
                RebuildNow(top);
        }

        marked.Clear();
    }

    internal static void Reset() => marked.Clear();

    static void MarkChanged(SceneObject at)
    {
        if (!at.IsActiveInScene)
            return;
        if (at.Get<LayoutGroup>() is { } group)
        {
            var signature = group.Signature();
            if (group.LastSignature != signature)
                Mark(at.Transform);
            group.LastSignature = signature;
        }

        foreach (var child in at.Transform.Children)
            MarkChanged(child.Object);
    }

    static void Pass(RectTransform rect, Axis axis)
    {
        if (!rect.Object.IsActive)
            return;
        if (Fits(rect, axis))
        {
            var fitter = rect.Object.Get<ContentFitter>()!;
            if (axis == Axis.Horizontal)
                fitter.FitWidth();
            else
                fitter.FitHeight();
        }

        var group = rect.Object.Get<LayoutGroup>();
        group?.Place(axis);
        foreach (var child in rect.Children)
            Pass(child.Object.Transform, axis);
        // Children that fitted themselves may have changed what the group has to place.
        group?.Place(axis);
    }
}
