namespace Toolkit.PoolManagerFolder;

/// <summary>Pools of repeated elements, one for each template.</summary>
public static class PoolManager
{
    static readonly Dictionary<object, ObjectPool> Pools = [];
    static SceneObject? home;
    static Action<SceneObject> inject = _ => { };

    /// <summary>Says how the elements of pools made from now on get their services.</summary>
    public static void Bind(Action<SceneObject> injection) => inject = injection;

    /// <summary>An active element of the template's pool, in the middle of the parent or at the top of the scene.</summary>
    public static T InstantiatePooledObject<T>(Template<T> template, RectTransform? parent = null) where T : class
    {
        if (home is not { IsAlive: true })
        {
            // The first request, or the scene of the former pools is gone and they with it.
            Pools.Clear();
            home = new SceneObject("PoolManager");
            Scene.Active.Add(home);
        }
        if (!Pools.TryGetValue(template, out var pool))
            Pools[template] = pool = new ObjectPool(template.Name, template.Build, ObjectOf(template.Original).Transform.SizeDelta, home, inject);
        return (T)pool.Take(parent);
    }

    /// <summary>Hides an element and keeps it for the next request; one that no pool made is destroyed.</summary>
    public static void Return(SceneObject? element)
    {
        if (element is not { IsAlive: true })
            return;
        if (element.Get<PooledObject>() is { } item)
        {
            item.Pool.Return(item);
            return;
        }
        Debug.Log($"[QEMPOOLER] Couldn't find pool for object {element.Name} or {element.Name} is not a pooled object. So it will be destroyed instead.");
        element.Destroy();
    }

    public static void Return(Component? element) => Return(element?.Object);

    public static void ReturnAll<T>(Template<T> template) where T : class
    {
        if (Pools.TryGetValue(template, out var pool))
            pool.ReturnAll();
        else
            Debug.Log("[QEMPOOLER] You are trying to pool everything of something that is not pooled.");
    }

    internal static SceneObject ObjectOf(object element) => element switch
    {
        SceneObject item => item,
        Component component => component.Object,
        _ => throw new ArgumentException($"[QEMPOOLER] Object is not a scene object or a component, object is {element.GetType().Name}"),
    };
}
