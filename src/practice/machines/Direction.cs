namespace Practice.Machines;

/// <summary>Where the gantry can travel, as seen by the player in front of the glass.</summary>
public enum Direction { Left, Right, Forward, Back }
