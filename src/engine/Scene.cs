using System.Diagnostics;

namespace Engine;

/// <summary>A set of root objects that are loaded and go together.</summary>
public sealed class Scene
{
    static readonly Dictionary<string, Action<Scene>[]> definitions = [];
    static readonly List<Scene> loaded = [];
    static Scene? active;

    readonly List<SceneObject> roots = [];

    Scene(string name) => Name = name;

    public string Name { get; }

    internal static IReadOnlyList<Scene> Loaded => loaded;
    internal IReadOnlyList<SceneObject> Roots => roots;

    public static LoadPriority LoadPriority { get; set; } = LoadPriority.Normal;

    public static Scene Active
    {
        get => active ??= loaded.FirstOrDefault() ?? Open("Main");
        set => active = value;
    }

    /// <summary>Names the builders that make up a scene; they run in order when it is loaded.</summary>
    public static void Define(string name, params Action<Scene>[] parts) => definitions[name] = parts;

    /// <summary>Builds a scene beside the loaded ones, a few builders a frame. Its scope is built when all stand, then its objects wake.</summary>
    public static async Task<Scene> LoadAsync(string name)
    {
        var scene = new Scene(name);
        var part = 0;
        var parts = definitions[name];
        while (part < parts.Length)
        {
            var started = Stopwatch.GetTimestamp();
            do
                parts[part++](scene);
            while (part < parts.Length && Stopwatch.GetElapsedTime(started).TotalMilliseconds < (int)LoadPriority);
            if (part < parts.Length)
                await Wait.NextFrame();
        }

        foreach (var scope in scene.roots.SelectMany(r => r.AllInChildren<SceneScope>()).ToArray())
            scope.Build(scene);
        loaded.Add(scene);
        foreach (var root in scene.roots.ToArray())
            root.EnterScene(scene);
        return scene;
    }

    /// <summary>An empty scene, there at once.</summary>
    public static Scene Open(string name)
    {
        var scene = new Scene(name);
        loaded.Add(scene);
        return scene;
    }

    public static Scene? Find(string name) => loaded.Find(s => s.Name == name);

    /// <summary>The first object of that name in any loaded scene, surviving ones included.</summary>
    public static SceneObject? FindObject(string name)
    {
        foreach (var root in loaded.SelectMany(s => s.roots))
            if (Search(root) is { } found)
                return found;
        return null;

        SceneObject? Search(SceneObject at) =>
            at.Name == name ? at : at.Transform.Children.Select(c => Search(c.Object)).FirstOrDefault(o => o is not null);
    }

    /// <summary>The first component of a type in any loaded scene.</summary>
    public static T? FindFirst<T>()
        where T : class => loaded.Select(s => s.First<T>()).FirstOrDefault(c => c is not null);

    public void Add(SceneObject root)
    {
        roots.Add(root);
        if (loaded.Contains(this))
            root.EnterScene(this);
    }

    public T? First<T>()
        where T : class => roots.Select(r => r.InChildren<T>()).FirstOrDefault(c => c is not null);

    /// <summary>Ends the scene; surviving roots move to the active one.</summary>
    public void Unload()
    {
        loaded.Remove(this);
        if (active == this)
            active = null;
        foreach (var root in roots.ToArray())
        {
            if (root.SurvivesScenes)
            {
                roots.Remove(root);
                Active.roots.Add(root);
                root.EnterScene(Active);
            }
            else
            {
                root.DestroyNow();
            }
        }
    }

    internal void Remove(SceneObject root) => roots.Remove(root);

    internal static void Reset()
    {
        foreach (var scene in loaded.ToArray())
        {
            loaded.Remove(scene);
            foreach (var root in scene.roots.ToArray())
                root.DestroyNow();
        }

        active = null;
        LoadPriority = LoadPriority.Normal;
    }
}
