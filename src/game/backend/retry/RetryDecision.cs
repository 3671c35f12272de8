namespace Game.Backend;

public enum RetryAction
{
    Retry,
    Throw,
    Continue,
    HandledError,
    ReturnDefault,
}

/// <summary>What a link of the retry chain wants done about a failed try.</summary>
public readonly record struct RetryDecision(RetryAction Action, TimeSpan Delay)
{
    /// <summary>Send the same request again.</summary>
    public static RetryDecision Retry(TimeSpan delay = default) => new(RetryAction.Retry, delay);

    /// <summary>Not mine: the next link decides, and without one the call fails.</summary>
    public static RetryDecision Throw() => new(RetryAction.Throw, TimeSpan.Zero);

    /// <summary>The call fails now; no further link is asked.</summary>
    public static RetryDecision Continue() => new(RetryAction.Continue, TimeSpan.Zero);

    /// <summary>The failure is dealt with and the player knows.</summary>
    public static RetryDecision HandledError() => new(RetryAction.HandledError, TimeSpan.Zero);

    /// <summary>The call ends with default data.</summary>
    public static RetryDecision ReturnDefault() => new(RetryAction.ReturnDefault, TimeSpan.Zero);
}
