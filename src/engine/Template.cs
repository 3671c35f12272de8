namespace Engine;

/// <summary>A function that builds a fresh, sleeping object tree; pools use it as their key.</summary>
public sealed class Template<T>(string name, Func<T> build)
    where T : class
{
    T? original;

    public string Name { get; } = name;

    /// <summary>A copy that never wakes, to read sizes from.</summary>
    public T Original => original ??= build();

    public T Build() => build();
}
