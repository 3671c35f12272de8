namespace Game.Ui;

/// <summary>Shakes its object about its rest state, more and more weakly.</summary>
public abstract class ShakingView : AnimatedView
{
    public float Duration { get; set; } = 0.5f;

    /// <summary>The widest swing: units, degrees, or parts of the size.</summary>
    public float Strength { get; set; }

    /// <summary>Swings in a second.</summary>
    public int Vibrato { get; set; } = 10;

    /// <summary>By how many degrees a swing may miss the way back.</summary>
    public float Randomness { get; set; } = 90;
}
