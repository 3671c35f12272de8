using System.Numerics;

namespace Engine;

/// <summary>Says how large an object wants to be in a layout; a negative length says nothing.</summary>
public sealed class LayoutElement : Component
{
    public Vector2 MinSize { get; set => Layout.Set(this, ref field, value); } = new(-1);
    public Vector2 PreferredSize { get; set => Layout.Set(this, ref field, value); } = new(-1);

    /// <summary>Stays where it is; the group above passes over it.</summary>
    public bool IgnoresLayout { get; set => Layout.Set(this, ref field, value); }
}
