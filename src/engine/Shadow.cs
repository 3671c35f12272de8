using System.Numerics;

namespace Engine;

/// <summary>A shadow in the shape of the picture or text on the same object.</summary>
public sealed class Shadow : Component
{
    Color color = Color.Black.WithAlpha(0.5f);
    Vector2 offset = new(0, -8);
    float softness;

    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>In units, y upwards.</summary>
    public Vector2 Offset { get => offset; set => Set(ref offset, value); }

    /// <summary>How wide its edge is blurred, in units.</summary>
    public float Softness { get => softness; set => Set(ref softness, value); }

    protected override void OnEnable() => Object.Graphic?.Redraw();

    protected override void OnDisable() => Object.Graphic?.Redraw();

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Object.Graphic?.Redraw();
    }
}
