using System.Numerics;

namespace Engine;

/// <summary>A shadow in the shape of the picture or text on the same object.</summary>
public sealed class Shadow : Component
{
    public Color Color { get; set => Set(ref field, value); } = Color.Black.WithAlpha(0.5f);

    /// <summary>In units, y upwards.</summary>
    public Vector2 Offset { get; set => Set(ref field, value); } = new(0, -8);

    /// <summary>How wide its edge is blurred, in units.</summary>
    public float Softness { get; set => Set(ref field, value); }

    protected override void OnEnable() => Object.Graphic?.Redraw();

    protected override void OnDisable() => Object.Graphic?.Redraw();

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Object.Graphic?.Redraw();
    }
}
