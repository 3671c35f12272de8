namespace Game.Video;

/// <summary>Says when a stream freezes so much that another transport should take over.</summary>
public sealed class FallbackQualityMonitor
{
    public const int MaxFreezesInWindow = 3;
    public const float FreezeWindowSeconds = 60, MaxFreezeSeconds = 10;

    readonly StreamFreezeDetector detector = new();
    readonly Queue<double> freezeStarts = [];

    /// <summary>The reason to change, or null while the stream is acceptable.</summary>
    public string? Add(StreamStatsSample sample, double now)
    {
        var before = detector.Kind;
        detector.Add(sample, now);
        if (detector.Kind == StreamFreezeKind.None)
            return null;
        if (before == StreamFreezeKind.None)
        {
            freezeStarts.Enqueue(detector.FrozenSince);
            while (freezeStarts.TryPeek(out var oldest) && now - oldest > FreezeWindowSeconds)
                freezeStarts.Dequeue();
            if (freezeStarts.Count >= MaxFreezesInWindow)
                return $"{freezeStarts.Count} freezes within {FreezeWindowSeconds:0}s";
        }
        var frozen = now - detector.FrozenSince;
        return frozen >= MaxFreezeSeconds ? FormattableString.Invariant($"frozen for {frozen:0.0}s ({detector.Kind})") : null;
    }

    /// <summary>Forgets the running freeze, not the ones before it.</summary>
    public void ResetFreeze(double now) => detector.Reset(now);
}
