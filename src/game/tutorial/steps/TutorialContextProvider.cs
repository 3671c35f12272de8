using System.Diagnostics.CodeAnalysis;

namespace Game.Tutorial;

/// <summary>One value of each type, from the step that has found it out to those that come later.</summary>
public sealed class TutorialContextProvider
{
    readonly Dictionary<Type, object> values = [];

    public void Set<T>(T value)
        where T : notnull => values[typeof(T)] = value;

    public bool TryGet<T>([NotNullWhen(true)] out T? value)
    {
        if (values.TryGetValue(typeof(T), out var found))
        {
            value = (T)found;
            return true;
        }

        Debug.LogWarning($"[TutorialContextProvider] Context of type {typeof(T).Name} not found");
        value = default;
        return false;
    }
}
