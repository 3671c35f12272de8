namespace Game.Machines;

/// <summary>What a booster does to the screens of its user's opponents.</summary>
public interface IEffect
{
    /// <summary>In seconds, from the moment in which it hits.</summary>
    float Duration { get; }
}

/// <summary>Ice, which breaks after some taps. Without a duration only they end it.</summary>
public sealed record EffectFreeze(float Duration, int TapAmount) : IEffect;

/// <summary>Ink, which the finger rubs away.</summary>
/// <param name="ErasePercentage">The part of the ink that has to go, 0 to 1.</param>
/// <param name="BrushRadiusPercentage">How far the finger wipes, as a part of the blot's longer side.</param>
public sealed record EffectInkSplash(float Duration, float ErasePercentage, float BrushRadiusPercentage) : IEffect;

/// <summary>How hard the effects are to get rid of.</summary>
public sealed record BoostersConfig(EffectFreeze Freeze, EffectInkSplash InkSplash)
{
    public static BoostersConfig Load() =>
        BuiltInFiles.Load<BoostersConfig>("config/boosters") ?? throw new FileNotFoundException("assets/config/boosters.json is missing.");
}
