namespace Practice.Machines;

/// <summary>The colours in the pit, from the plainest to the rarest.</summary>
public enum BallColor { Green, Yellow, Blue, Red, White }
