namespace Toolkit.PoolManagerFolder;

/// <summary>Ties an element to the pool that made it.</summary>
internal sealed class PooledObject : Component
{
    public ObjectPool Pool { get; set; } = null!;

    /// <summary>What the template built: the object or one of its components.</summary>
    public object Element { get; set; } = null!;
}
