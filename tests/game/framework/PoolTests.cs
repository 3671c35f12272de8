/*
 * Takes rows from the static PoolManager, returns them and checks which ones come back and in what
 * state. Take hangs a row below list, which the constructor adds to the scene after resetting the
 * loop. The hook given to Bind is static as well, so Dispose replaces it with one that does
 * nothing.
 */
using Xunit;

namespace Game.Tests.Framework;

public sealed class PoolTests : IDisposable
{
    readonly Template<Row> template = new("Row", () => new SceneObject("Row") { Transform = { SizeDelta = new Vector2(300, 80) } }.Add<Row>());
    readonly SceneObject list = new("List");

    public PoolTests()
    {
        Loop.Reset();
        Scene.Active.Add(list);
        // Counts instead of injecting, so that a second run on a reused row would show as 2.
        PoolManager.Bind(element => element.Get<Row>()!.Injected++);
    }

    public void Dispose()
    {
        PoolManager.Bind(_ => { });
        Loop.Reset();
    }

    sealed class Row : Component
    {
        public int Injected { get; set; }

        public int InjectedWhenCreated { get; private set; }

        /// <summary>
        /// Keeps the count as it was at creation: 1 means the hook ran before OnCreate, 0 that it
        /// came too late.
        /// </summary>
        protected override void OnCreate() => InjectedWhenCreated = Injected;
    }

    [Fact]
    public void Elements_come_back_oldest_first_as_the_template_made_them()
    {
        var (first, second) = (Take(), Take());
        first.Transform.SizeDelta = Vector2.One;
        first.Transform.AnchoredPosition = Vector2.One;
        first.Transform.LocalScale = Vector3.Zero;

        PoolManager.Return(first);
        PoolManager.Return(second);
        // Returned a second time, first must still wait in the pool only once, or the third Take
        // below would hand it out again.
        PoolManager.Return(first);
        Assert.False(first.Object.IsActiveInScene);

        Assert.Equal([first, second], [Take(), Take()]);
        Assert.NotSame(first, Take());
        Assert.True(first.Object.IsActiveInScene);
        // The size goes back to the template's 300 by 80, not to some general default.
        Assert.Equal((new Vector2(300, 80), Vector2.Zero, Vector3.One), (first.Transform.SizeDelta, first.Transform.AnchoredPosition, first.Transform.LocalScale));
        Assert.Equal((1, 1), (first.Injected, first.InjectedWhenCreated));
    }

    [Fact]
    public void All_elements_can_be_returned_though_one_was_destroyed()
    {
        var (gone, kept) = (Take(), PoolManager.InstantiatePooledObject(template));
        // Destroyed without being returned. ReturnAll must pass over it, so that kept is the next
        // row out and the one after it is not the dead one.
        gone.Object.Destroy();
        Loop.Step();

        PoolManager.ReturnAll(template);

        Assert.Same(kept, Take());
        Assert.NotSame(gone, Take());
    }

    [Fact]
    public void A_foreign_object_is_destroyed()
    {
        using var output = new RecordingLog();
        var foreign = new SceneObject("Stray", list);

        PoolManager.Return(foreign);

        Assert.False(foreign.IsAlive);
        Assert.Equal("[QEMPOOLER] Couldn't find pool for object Stray or Stray is not a pooled object. So it will be destroyed instead.", output.Lines.Single().Message);
    }

    [Fact]
    public void Pools_start_anew_after_their_scene_is_gone()
    {
        var old = Take();
        Loop.Reset();
        // Taken without a parent, because list went with the old scene.
        Assert.NotSame(old, PoolManager.InstantiatePooledObject(template));
    }

    Row Take() => PoolManager.InstantiatePooledObject(template, list.Transform);
}
