namespace Engine;

/// <summary>A thing in a scene: a rectangle that carries components and other objects.</summary>
public sealed class SceneObject
{
    readonly List<Component> components = [];
    readonly CancellationTokenSource destroyed = new();
    Scene? scene;
    bool isActive = true, isDestroyed;

    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        Transform = new RectTransform(this);
        if (parent is not null)
            Transform.SetParent(parent.Transform, false);
    }

    public string Name { get; set; }
    public RectTransform Transform { get; }
    public SceneObject? Parent => Transform.Parent?.Object;

    /// <summary>The scene that the tree stands in; none for a tree that sleeps.</summary>
    public Scene? Scene => Parent is null ? scene : Parent.Scene;

    /// <summary>The object's own flag.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            isActive = value;
            Parent?.ChildrenChanged();
            UpdateActive();
        }
    }

    /// <summary>Own flag and that of every parent, and awake in a scene.</summary>
    public bool IsActiveInScene { get; private set; }

    /// <summary>False as soon as the object, or one above it, is destroyed.</summary>
    public bool IsAlive => !isDestroyed && (Parent?.IsAlive ?? true);

    /// <summary>Kept, and findable, when its scene goes.</summary>
    public bool SurvivesScenes { get; set; }

    public CancellationToken Destroyed => destroyed.Token;

    internal Graphic? Graphic { get; private set; }
    internal Canvas? Canvas { get; private set; }
    internal CanvasGroup? Group { get; private set; }
    internal Mask? Mask { get; private set; }
    internal AlphaMaskGroup? AlphaMask { get; private set; }

    public T Add<T>(Action<T>? fill = null)
        where T : Component, new()
    {
        var component = new T { Object = this };
        components.Add(component);
        FindParts();
        fill?.Invoke(component);
        Stage.Touch();
        if (!IsActiveInScene)
            return component;
        component.Create();
        component.UpdateRunning();
        return component;
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>The nearest one going up, this object first.</summary>
    public T? InParents<T>()
        where T : class => Get<T>() ?? Parent?.InParents<T>();

    /// <summary>The first one going down, this object first, inactive ones included.</summary>
    public T? InChildren<T>()
        where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
            if (child.Object.InChildren<T>() is { } found)
                return found;
        return null;
    }

    public IReadOnlyList<T> AllInChildren<T>()
        where T : class
    {
        var found = new List<T>();
        Visit(this);
        return found;

        void Visit(SceneObject at)
        {
            found.AddRange(at.components.OfType<T>());
            foreach (var child in at.Transform.Children)
                Visit(child.Object);
        }
    }

    /// <summary>Takes effect at the end of the frame; the object counts as gone at once.</summary>
    public void Destroy()
    {
        if (isDestroyed)
            return;
        isDestroyed = true;
        Loop.DestroyAtEndOfFrame(this);
    }

    public override string ToString() => Name;

    internal IReadOnlyList<Component> Components => components;

    internal void Remove(Component component)
    {
        components.Remove(component);
        FindParts();
        Stage.Touch();
    }

    internal void EnterScene(Scene? entered)
    {
        scene = entered;
        UpdateActive();
    }

    internal void Moved()
    {
        if (Parent is not null && scene is not null)
        {
            scene.Remove(this);
            scene = null;
        }

        UpdateActive();
    }

    internal void ChildrenChanged()
    {
        Stage.Touch();
        Layout.Mark(Transform);
    }

    internal void DestroyNow()
    {
        isDestroyed = true;
        var doomed = new List<SceneObject>();
        Collect(this, doomed, false);
        Sleep();
        foreach (var item in doomed)
        {
            item.isDestroyed = true;
            Loop.Guard(item.destroyed.Cancel, item);
            foreach (var component in item.components.ToArray())
                component.End();
        }

        Transform.SetParent(null, false);
        scene?.Remove(this);
        scene = null;
    }

    // What drawing asks for in every frame.
    void FindParts() => (Graphic, Canvas, Group, Mask, AlphaMask) = (Get<Graphic>(), Get<Canvas>(), Get<CanvasGroup>(), Get<Mask>(), Get<AlphaMaskGroup>());

    void UpdateActive()
    {
        var active = isActive && !isDestroyed && (Parent?.IsActiveInScene ?? scene is not null);
        if (active == IsActiveInScene)
            return;
        Stage.Touch();
        Layout.Mark(Transform);
        if (active)
            Wake();
        else
            Sleep();
    }

    // The set is fixed first, so a popup that hides itself while it is created still finds its parts ready.
    void Wake()
    {
        var woken = new List<SceneObject>();
        Collect(this, woken, true);
        foreach (var item in woken)
            item.IsActiveInScene = true;
        foreach (var item in woken)
            foreach (var component in item.components.ToArray())
                component.Create();
        foreach (var item in woken)
            foreach (var component in item.components.ToArray())
                component.UpdateRunning();
    }

    void Sleep()
    {
        var asleep = new List<SceneObject>();
        Collect(this, asleep, false);
        foreach (var item in asleep)
            item.IsActiveInScene = false;
        foreach (var item in asleep)
            foreach (var component in item.components.ToArray())
                component.UpdateRunning();
    }

    // Children before parents.
    static void Collect(SceneObject at, List<SceneObject> into, bool onlyActive)
    {
        if (onlyActive && (!at.isActive || at.isDestroyed))
            return;
        foreach (var child in at.Transform.Children)
            Collect(child.Object, into, onlyActive);
        into.Add(at);
    }
}
