namespace Engine;

/// <summary>How an image is revealed by its fill amount.</summary>
public enum Fill
{
    /// <summary>Always whole.</summary>
    None,

    /// <summary>From the left.</summary>
    Horizontal,

    /// <summary>Like a clock's hand, from the top, clockwise.</summary>
    Radial,

    /// <summary>From the top, the other way round.</summary>
    RadialBack,
}
