using System.Reflection;
using Autofac;

namespace Engine;

/// <summary>
/// The services of a scene. Built when the scene is loaded, before any of its objects wake; fills their
/// <see cref="InjectAttribute">injected</see> members and calls the hooks in the order of registration.
/// </summary>
public abstract class SceneScope : Component
{
    static readonly Dictionary<Type, MemberInfo[]> wanted = [];

    readonly HashSet<(Type Kind, object Hook)> hooked = [];
    IOnFrame[] frameHooks = [];

    public ILifetimeScope Container { get; private set; } = null!;

    /// <summary>Where services come from that this scope does not register itself.</summary>
    public SceneScope? Parent { get; set; }

    /// <summary>The scene being loaded; its objects stand, but sleep.</summary>
    protected Scene Loading { get; private set; } = null!;

    /// <summary>Fills the injected members of an object, private and inherited ones too.</summary>
    public void Inject(object target)
    {
        foreach (var member in Wanted(target.GetType()))
        {
            if (member is FieldInfo field)
                field.SetValue(target, Container.Resolve(field.FieldType));
            else if (member is PropertyInfo property)
                property.SetValue(target, Container.Resolve(property.PropertyType));
            else if (member is MethodInfo method)
                method.Invoke(target, [.. method.GetParameters().Select(p => Container.Resolve(p.ParameterType))]);
        }
    }

    public void InjectTree(SceneObject root)
    {
        foreach (var component in root.AllInChildren<Component>())
            Guard(() => Inject(component));
    }

    internal void Build(Scene scene)
    {
        Loading = scene;
        if (Parent is not null)
        {
            Container = Parent.Container.BeginLifetimeScope(Fill);
        }
        else
        {
            var builder = new ContainerBuilder();
            Fill(builder);
            Container = builder.Build();
        }

        foreach (var root in scene.Roots)
            InjectTree(root);
        foreach (var hook in New<IOnInitialise>())
            Guard(hook.Initialise);
        foreach (var hook in New<IOnStart>())
            Guard(hook.Start);
        frameHooks = New<IOnFrame>();

        // Whoever asks for a token gets the one that ends with his scope.
        void Fill(ContainerBuilder builder)
        {
            builder.Register(_ => Object.Destroyed);
            Configure(builder);
        }
    }

    protected abstract void Configure(ContainerBuilder builder);

    protected override void OnFrame()
    {
        foreach (var hook in frameHooks)
            Guard(hook.Frame);
    }

    protected override void OnDestroy() => Container?.Dispose();

    // The parent's services are seen from here too, but were called by the parent.
    T[] New<T>()
        where T : class
    {
        var found = Container.Resolve<IEnumerable<T>>().Distinct().Where(h => !IsHooked<T>(h)).ToArray();
        foreach (var hook in found)
            hooked.Add((typeof(T), hook));
        return found;
    }

    bool IsHooked<T>(object hook) => hooked.Contains((typeof(T), hook)) || Parent?.IsHooked<T>(hook) == true;

    static MemberInfo[] Wanted(Type type)
    {
        if (wanted.TryGetValue(type, out var known))
            return known;
        var found = new List<MemberInfo>();
        for (var at = type; at is not null && at != typeof(object) && at != typeof(Component); at = at.BaseType)
        {
            found.InsertRange(0, at.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(m => m.IsDefined(typeof(InjectAttribute), false)));
        }

        return wanted[type] = [.. found];
    }
}
