using System.Numerics;

namespace Engine;

/// <summary>Says how large an object wants to be in a layout; a negative length says nothing.</summary>
public sealed class LayoutElement : Component
{
    public Vector2 MinSize { get; set => Set(ref field, value); } = new(-1);
    public Vector2 PreferredSize { get; set => Set(ref field, value); } = new(-1);

    /// <summary>Stays where it is; the group above passes over it.</summary>
    public bool IgnoresLayout { get; set => Set(ref field, value); }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object is not null)
            Layout.Mark(Transform);
    }
}
