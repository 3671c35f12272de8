namespace Game.Video;

/// <summary>Says when a stream freezes so much that another transport should take over.</summary>
public sealed class FallbackQualityMonitor
{
    public const int MaxFreezesInWindow = 3;
    public const float FreezeWindowSeconds = 60, MaxFreezeSeconds = 10;

    readonly StreamFreezeDetector _detector = new();
    readonly Queue<double> _freezeStarts = [];

    /// <summary>The reason to change, or null while the stream is acceptable.</summary>
    public string? Add(StreamStatsSample sample, double now)
    {
        StreamFreezeKind before = _detector.Kind;
        _detector.Add(sample, now);
        if (_detector.Kind == StreamFreezeKind.None)
            return null;
        if (before == StreamFreezeKind.None)
        {
            _freezeStarts.Enqueue(_detector.FrozenSince);
            while (_freezeStarts.TryPeek(out double oldest) && now - oldest > FreezeWindowSeconds)
                _freezeStarts.Dequeue();
            if (_freezeStarts.Count >= MaxFreezesInWindow)
                return $"{_freezeStarts.Count} freezes within {FreezeWindowSeconds:0}s";
        }
        double frozen = now - _detector.FrozenSince;
        return frozen >= MaxFreezeSeconds ? FormattableString.Invariant($"frozen for {frozen:0.0}s ({_detector.Kind})") : null;
    }

    /// <summary>Forgets the running freeze, not the ones before it.</summary>
    public void ResetFreeze() => _detector.Reset();
}
