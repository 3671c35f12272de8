/*
 * Lends out copies of one template and takes them back for reuse. Take prefers an idle copy and
 * otherwise has Create build one, which gets a PooledObject pointing back to this pool;
 * PoolManager uses that link to route a returned element to Return.
 */
namespace Toolkit.PoolManagerFolder;

/// <summary>The copies of one template: those in use, and those that wait under its object for the next request.</summary>
internal sealed class ObjectPool(string name, Func<object> build, Vector2 size, SceneObject manager, Action<SceneObject> inject)
{
    readonly SceneObject home = new($"SubPool_{name}", manager);
    readonly Queue<PooledObject> idle = [];
    readonly List<PooledObject> created = [];

    public object Take(RectTransform? parent)
    {
        PooledObject? item;
        // Drops copies that were destroyed while idle. Once the queue is empty, item is null and a
        // new copy is built.
        while (idle.TryDequeue(out item) && !item.IsAlive)
        {
        }
        item ??= Create();
        var rect = item.Transform;
        if (parent is not null)
        {
            rect.AnchoredPosition = Vector2.Zero;
            rect.LocalScale = Vector3.One;
        }
        rect.SetParent(parent, keepPlace: false);
        if (parent is null)
            Scene.Active.Add(item.Object);
        item.Object.IsActive = true;
        return item.Element;
    }

    public void Return(PooledObject item)
    {
        // A copy queued twice would be lent to two users at once. ReturnAll relies on this check
        // too, as created also lists the idle copies.
        if (!home.IsAlive || idle.Contains(item))
            return;
        item.Object.IsActive = false;
        item.Transform.SizeDelta = size;
        item.Transform.SetParent(home.Transform, keepPlace: false);
        idle.Enqueue(item);
    }

    public void ReturnAll()
    {
        created.RemoveAll(item => !item.IsAlive);
        foreach (var item in created.ToArray())
            Return(item);
    }

    PooledObject Create()
    {
        var element = build();
        var item = PoolManager.ObjectOf(element);
        inject(item);
        var pooled = item.Add<PooledObject>(fresh => (fresh.Pool, fresh.Element) = (this, element));
        created.Add(pooled);
        return pooled;
    }
}
