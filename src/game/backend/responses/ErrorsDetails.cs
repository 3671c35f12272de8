/*
 * Keeps the free-form details of each error in a list and hands them out converted to the type the
 * caller asks for. The constructors fill the list through AddDetails. The lookups walk it by code,
 * from either end, or as a whole, and all of them leave the conversion to TryConvertDetail. A
 * missing key and a value that cannot be converted both come back as false.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;

namespace Game.Backend;

/// <summary>What the back end added to each error code, in the order in which the codes came.</summary>
public sealed class ErrorsDetails
{
    readonly List<KeyValuePair<int, IReadOnlyDictionary<string, object?>>> codeDetailsMap = [];

    public ErrorsDetails(ErrorDto error)
        : this([error])
    {
    }

    public ErrorsDetails(IEnumerable<ErrorDto> errors)
    {
        foreach (var error in errors)
            AddDetails(error.BusinessCode, error.Details);
    }

    public IEnumerable<int> Codes => codeDetailsMap.Select(pair => pair.Key);

    /// <summary>The first error with a code wins.</summary>
    public void AddDetails(int code, IReadOnlyDictionary<string, object?>? details)
    {
        // A code without details takes no place, so a later error with the same code can still
        // supply them.
        if (details is not null && !Codes.Contains(code))
            codeDetailsMap.Add(new(code, details));
    }

    /// <summary>
    /// Without a match Find gives a default pair, whose null Value TryConvertDetail answers with
    /// false.
    /// </summary>
    public bool TryGetDetailForCode<T>(int code, string key, [MaybeNull] out T value) =>
        TryConvertDetail(codeDetailsMap.Find(pair => pair.Key == code).Value, key, out value);

    public bool TryGetDetail<T>(string key, [MaybeNull] out T value, bool first = true)
    {
        // Enumerable.Reverse is named in full because the list's own Reverse turns the list round
        // in place and returns nothing.
        foreach (var (_, details) in first ? codeDetailsMap : Enumerable.Reverse(codeDetailsMap))
        {
            if (TryConvertDetail(details, key, out value))
                return true;
        }

        value = default;
        return false;
    }

    public bool TryGetDetails<T>(string key, out IReadOnlyList<T?> values)
    {
        var found = new List<T?>();
        foreach (var (_, details) in codeDetailsMap)
        {
            // A null detail that converts counts as found, so the result may hold nulls.
            if (TryConvertDetail<T>(details, key, out var value))
                found.Add(value);
        }

        values = found;
        return found.Count > 0;
    }

    static bool TryConvertDetail<T>(IReadOnlyDictionary<string, object?>? details, string key, [MaybeNull] out T value)
    {
        value = default;
        if (details is null || !details.TryGetValue(key, out var detail))
            return false;

        try
        {
            // The order of the arms matters. Text asked for as a string is returned as it is by
            // the first arm, even when it starts with a brace. JSON whole numbers arrive as long,
            // so a request for int passes the first arm by and is converted in the last.
            value = detail switch
            {
                T typed => typed,
                string text when text.StartsWith('{') => Json.Read<T>(text),
                null => JValue.CreateNull().ToObject<T>(),
                _ => JToken.FromObject(detail).ToObject<T>(),
            };
            return true;
        }
        catch (Exception failure)
        {
            Debug.LogError($"Failed to convert error detail value for key '{key}' to type {typeof(T).Name}: {failure}");
            return false;
        }
    }
}
