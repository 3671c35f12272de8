using System.Globalization;

namespace Game.Analytics;

/// <summary>A named value of an event. Any kind of value will do; one that is no simple value counts as its text.</summary>
public sealed record AnalyticsParam(string Key, object Value)
{
    /// <summary>As the hosted service takes it: a text, a whole number or a number.</summary>
    public EventParameter ToEventParameter() => Value switch
    {
        bool value => new(Key, value ? 1L : 0),
        byte or sbyte or short or ushort or int or uint or long => new(Key, Convert.ToInt64(Value, CultureInfo.InvariantCulture)),
        ulong or float or double or decimal => new(Key, Convert.ToDouble(Value, CultureInfo.InvariantCulture)),
        DateTime value => new(Key, value.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture)),
        _ => new(Key, Value.ToString() ?? ""),
    };
}
