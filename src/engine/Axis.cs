namespace Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>Neither, one or both axes.</summary>
[Flags]
public enum Axes
{
    None = 0,
    Horizontal = 1,
    Vertical = 2,
    Both = 3,
}
