namespace Engine;

public enum LoopKind
{
    Restart,
    BackAndForth,

    /// <summary>Each round goes on from where the last one ended.</summary>
    AddUp,
}

/// <summary>Everything about a tween but its values; given with the call.</summary>
public sealed record TweenOptions
{
    public float Delay { get; init; }
    public Ease Ease { get; init; } = Ease.OutQuad;

    /// <summary>Runs on real time, also while game time stands still.</summary>
    public bool RealTime { get; init; }

    /// <summary>Number of rounds; -1 goes on for ever.</summary>
    public int Loops { get; init; } = 1;
    public LoopKind LoopKind { get; init; }

    /// <summary>What <see cref="Tween.StopAll"/> finds the tween by; the short forms fill it in.</summary>
    public object? Target { get; init; }

    /// <summary>The tween stops when this component ends; by default its target does the same.</summary>
    public Component? Owner { get; init; }

    /// <summary>Runs when the end is reached, not when the tween is stopped.</summary>
    public Action? Completed { get; init; }

    /// <summary>Runs last, however the tween ended.</summary>
    public Action? Ended { get; init; }
}
