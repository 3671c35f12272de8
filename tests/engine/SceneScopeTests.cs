/*
 * Checks the life of services that a scene scope registers with Autofac. Load defines a scene
 * holding a scope and a User, loads it, and every service or component writes what happens to it
 * into the shared list. The root scene has to be loaded first, since the child scope takes it as
 * parent and resolves First from there.
 */
using Autofac;
using Xunit;

namespace Engine.Tests;

public class SceneScopeTests : LoopTest
{
    /// <summary>
    /// Static, because the container makes the services and they have no way to the test instance.
    /// The constructor empties it, as xUnit makes a new instance for each test.
    /// </summary>
    static readonly List<string> calls = [];

    public SceneScopeTests() => calls.Clear();

    [Fact]
    public void A_scope_is_built_injects_and_starts_its_services_before_objects_wake()
    {
        var root = Load<RootScope>("Boot", null);
        Assert.Equal(["first initialised", "first started", "second started", "user woke with first"], calls);

        calls.Clear();
        var child = Load<ChildScope>("Main", root);
        // The child starts its own Third but does not start First and Second a second time.
        Assert.Equal(["third started", "user woke with first"], calls);
        Assert.Same(root.Container.Resolve<First>(), child.Container.Resolve<First>());

        calls.Clear();
        Loop.Step();
        Assert.Equal(["first frame"], calls);

        Scene.Find("Main")!.Unload();
        // Unloading the child disposes what it owns; the list shows nothing else ending.
        Assert.Equal(["first frame", "third ended"], calls);
    }

    static T Load<T>(string name, SceneScope? parent)
        where T : SceneScope, new()
    {
        T? scope = null;
        Scene.Define(name, s =>
        {
            var item = new SceneObject("scope");
            // The parent is set in the callback of Add, and the object joins the scene last, so
            // the scope knows its parent before anything wakes.
            scope = item.Add<T>(c => c.Parent = parent);
            item.Add<User>();
            s.Add(item);
        });
        Assert.True(Scene.LoadAsync(name).IsCompletedSuccessfully);
        return scope!;
    }

    sealed class RootScope : SceneScope
    {
        protected override void Configure(ContainerBuilder builder)
        {
            builder.Single<First>();
            builder.Single<Second>();
        }
    }

    sealed class ChildScope : SceneScope
    {
        protected override void Configure(ContainerBuilder builder) => builder.Single<Third>();
    }

    sealed class First : IOnInitialise, IOnStart, IOnFrame
    {
        public void Initialise() => calls.Add("first initialised");

        public void Start() => calls.Add("first started");

        public void Frame() => calls.Add("first frame");

        public override string ToString() => "first";
    }

    sealed class Second : IOnStart
    {
        public void Start() => calls.Add("second started");
    }

    sealed class Third : IOnStart, IDisposable
    {
        public void Start() => calls.Add("third started");

        public void Dispose() => calls.Add("third ended");
    }

    class UserBase : Component
    {
        /// <summary>
        /// Private, readonly and declared in a base class, so injection must search the base types
        /// too. Left null, it would turn the entry into "user woke with " and fail the test.
        /// </summary>
        [Inject] readonly First? first = null;

        protected string Injected => $"{first}";
    }

    sealed class User : UserBase
    {
        protected override void OnCreate() => calls.Add($"user woke with {Injected}");
    }
}
