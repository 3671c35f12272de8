namespace Game.Platform;

/// <summary>The app's own clock: set from online time, unharmed by changes of the device's clock.</summary>
public interface IAppTimeService
{
    /// <summary>In the device's time zone.</summary>
    DateTime CurrentDateTime { get; }

    /// <summary>The same moment, for what is compared with times of the back end.</summary>
    DateTime CurrentServerTime { get; }

    /// <summary>Negative when the time has passed.</summary>
    TimeSpan TimeUntilSpecified(DateTimeOffset time);
}
