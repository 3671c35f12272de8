namespace Engine;

/// <summary>The parts of a picture that keep their size while its middle is stretched, in the picture's own units.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public Border(float all)
        : this(all, all, all, all)
    {
    }
}
