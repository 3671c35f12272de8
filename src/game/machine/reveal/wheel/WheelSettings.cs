namespace Game.GameFlow.Wheel;

public enum WheelSpinDirection
{
    Clockwise = 0,
    CounterClockwise = 1,
}

/// <summary>How a wheel turns. Angles in degrees, times in seconds.</summary>
public readonly record struct WheelSettings()
{
    public WheelSpinDirection Direction { get; init; } = WheelSpinDirection.Clockwise;

    /// <summary>How far from the middle of a slice the wheel may stop, to either side; a part of the slice.</summary>
    public float EndingOffsetRandomizer { get; init; } = 0.45f;

    /// <summary>On average, a second.</summary>
    public float SpinSpeed { get; init; } = 180;

    public float SpinDuration { get; init; } = 8;

    /// <summary>First the wheel swings back a little.</summary>
    public float WarmupDegrees { get; init; } = 20;

    public float WarmupDuration { get; init; } = 1;

    /// <summary>From the centre to a slice's words; a part of the radius.</summary>
    public float SliceLabelOffset { get; init; } = 0.7f;

    /// <summary>Of a wheel that shows only some of its slices; any other has as many as fill it.</summary>
    public float SliceAngle { get; init; } = 15;

    /// <summary>How many such a wheel shows on each side of the one under the pointer.</summary>
    public int HalfVisibleSlices { get; init; } = 7;
}
