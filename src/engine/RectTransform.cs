using System.Numerics;

namespace Engine;

/// <summary>
/// A rectangle in the scene: anchored to its parent, with a pivot about which it turns and scales.
/// Every value is right at once after a change; world space is window pixels from the lower left corner.
/// </summary>
public sealed class RectTransform
{
    // Grows with every change of any rectangle; what is worked out below holds as long as it stands still.
    static int changes = 1;

    readonly List<RectTransform> children = [];
    float depth;

    int workedOutAt;
    Vector2 size, position;
    Matrix3x2 world;

    internal RectTransform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }
    public RectTransform? Parent { get; private set; }
    public IReadOnlyList<RectTransform> Children => children;

    /// <summary>Place among the parent's children; the last one is drawn on top.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent || SiblingIndex == value)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            Changed();
            parent.Object.ChildrenChanged();
        }
    }

    public void SetAsLastSibling() => SiblingIndex = Parent?.children.Count - 1 ?? 0;

    public Vector2 AnchorMin { get; set => Set(ref field, value); } = new(0.5f);
    public Vector2 AnchorMax { get; set => Set(ref field, value); } = new(0.5f);
    public Vector2 Pivot { get; set => Set(ref field, value); } = new(0.5f);
    public Vector2 AnchoredPosition { get; set => Set(ref field, value); }

    /// <summary>Size beyond what the anchors span.</summary>
    public Vector2 SizeDelta { get; set => Set(ref field, value); } = new(100);

    /// <summary>Lower left corner, from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set
        {
            var moved = value - OffsetMin;
            SizeDelta -= moved;
            AnchoredPosition += moved * (Vector2.One - Pivot);
        }
    }

    /// <summary>Upper right corner, from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set
        {
            var moved = value - OffsetMax;
            SizeDelta += moved;
            AnchoredPosition += moved * Pivot;
        }
    }

    /// <summary>The rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            WorkOut();
            return new Rect(-Pivot.X * size.X, -Pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>The pivot's place in the parent's space.</summary>
    public Vector3 LocalPosition
    {
        get
        {
            WorkOut();
            return new Vector3(position, depth);
        }
        set
        {
            WorkOut();
            AnchoredPosition += new Vector2(value.X, value.Y) - position;
            depth = value.Z;
        }
    }

    /// <summary>Degrees; only z is drawn.</summary>
    public Vector3 LocalAngles { get; set => Set(ref field, value); }
    public Vector3 LocalScale { get; set => Set(ref field, value); } = Vector3.One;

    public Vector3 Position { get => ToWorld(Vector3.Zero); set => LocalPosition = Parent?.ToLocal(value) ?? value; }

    public Vector3 Angles
    {
        get => LocalAngles + (Parent?.Angles ?? Vector3.Zero);
        set => LocalAngles = value - (Parent?.Angles ?? Vector3.Zero);
    }

    /// <summary>The product of all scales up to the root.</summary>
    public Vector3 WorldScale => Parent is null ? LocalScale : LocalScale * Parent.WorldScale;

    internal Matrix3x2 World
    {
        get
        {
            WorkOut();
            return world;
        }
    }

    public void SetParent(RectTransform? parent, bool keepPlace)
    {
        if (parent == Parent)
            return;
        var (place, turn, grown) = (Position, Angles, WorldScale);
        var former = Parent;
        former?.children.Remove(this);
        Parent = parent;
        parent?.children.Add(this);
        Changed();
        if (keepPlace)
        {
            var outer = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Ratio(grown.X, outer.X), Ratio(grown.Y, outer.Y), Ratio(grown.Z, outer.Z));
            Angles = turn;
            Position = place;
        }

        former?.Object.ChildrenChanged();
        parent?.Object.ChildrenChanged();
        Object.Moved();

        static float Ratio(float a, float b) => b == 0 ? a : a / b;
    }

    /// <summary>Changes the size along one axis; anchors, the other axis and the pivot's place stay.</summary>
    public void SetSize(Axis axis, float length)
    {
        WorkOut();
        SizeDelta = axis == Axis.Horizontal
            ? SizeDelta with { X = SizeDelta.X + length - size.X }
            : SizeDelta with { Y = SizeDelta.Y + length - size.Y };
    }

    public void SetPivot(Vector2 value, bool keepPlace)
    {
        if (keepPlace)
            AnchoredPosition += (value - Pivot) * Rect.Size * new Vector2(LocalScale.X, LocalScale.Y);
        Pivot = value;
    }

    public void FillParent()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = OffsetMax = Vector2.Zero;
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void WorldCorners(Span<Vector3> corners)
    {
        var r = Rect;
        corners[0] = ToWorld(new Vector3(r.XMin, r.YMin, 0));
        corners[1] = ToWorld(new Vector3(r.XMin, r.YMax, 0));
        corners[2] = ToWorld(new Vector3(r.XMax, r.YMax, 0));
        corners[3] = ToWorld(new Vector3(r.XMax, r.YMin, 0));
    }

    public Vector3 ToWorld(Vector3 local) => new(Vector2.Transform(new Vector2(local.X, local.Y), World), local.Z);

    public Vector3 ToLocal(Vector3 place) => new(Vector2.Transform(new Vector2(place.X, place.Y), Inverse), place.Z);

    /// <summary>A point of the window in this rectangle's space.</summary>
    public Vector2 FromScreen(Vector2 screen) => Vector2.Transform(screen, Inverse);

    public Vector2 ToScreen(Vector3 place) => new(place.X, place.Y);

    public bool Contains(Vector2 screen) => Rect.Contains(FromScreen(screen));

    // A rectangle scaled to nothing has no inverse: every point is then its pivot.
    Matrix3x2 Inverse => Matrix3x2.Invert(World, out var inverse) ? inverse : default;

    void WorkOut()
    {
        if (workedOutAt == changes)
            return;
        Parent?.WorkOut();
        var outer = Parent?.size ?? Vector2.Zero;
        var outerPivot = Parent?.Pivot ?? Vector2.Zero;
        size = outer * (AnchorMax - AnchorMin) + SizeDelta;
        position = outer * (AnchorMin + (AnchorMax - AnchorMin) * Pivot - outerPivot) + AnchoredPosition;
        world = Matrix3x2.CreateScale(LocalScale.X, LocalScale.Y);
        if (LocalAngles.Z != 0)
            world *= Matrix3x2.CreateRotation(LocalAngles.Z * MathF.PI / 180);
        world.Translation = position;
        if (Parent is not null)
            world *= Parent.world;
        workedOutAt = changes;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    static void Changed()
    {
        changes++;
        Stage.Touch();
    }
}
