/*
 * Checks when components are called and how objects come and go. Probes write each callback with
 * the name of their object into a list, and the tests compare that list after Scene.Add, Destroy
 * or a step of the loop. Adding a tree wakes it at once, while first and regular frame calls need
 * a step. Exceptions thrown by callbacks are gathered in Failures instead of reaching the test.
 */
using Xunit;

namespace Engine.Tests;

public class SceneTests : LoopTest
{
    readonly List<string> calls = [];

    [Fact]
    public void A_tree_sleeps_until_it_stands_in_a_scene()
    {
        var root = new SceneObject("root");
        new SceneObject("child", root).Add<Probe>(p => p.Log = calls);
        root.Add<Probe>(p => p.Log = calls);
        Loop.Step();
        Assert.Empty(calls);

        Scene.Add(root);
        Loop.Step();
        // Children come before their parent. Creation is finished for the whole tree before
        // anything is switched on, whereas the first frame and the regular frame follow each other
        // per component.
        Assert.Equal(["child created", "root created", "child on", "root on", "child first", "child frame", "root first", "root frame"], calls);
    }

    [Fact]
    public void A_popup_that_hides_itself_while_it_is_created_finds_its_parts_ready()
    {
        var popup = new SceneObject("popup");
        new SceneObject("part", popup).Add<Probe>(p => p.Log = calls);
        popup.Add<Probe>(p =>
        {
            p.Log = calls;
            // The popup goes inactive in the middle of waking. Its part is already created by
            // then, but neither may be switched on until the popup is shown, and creation must not
            // be repeated.
            p.Created = () => popup.IsActive = false;
        });
        Scene.Add(popup);
        Assert.Equal(["part created", "popup created"], calls);

        popup.IsActive = true;
        Assert.Equal(["part created", "popup created", "part on", "popup on"], calls);
    }

    [Fact]
    public void A_failing_callback_stops_neither_the_others_nor_the_frame()
    {
        var root = new SceneObject("root");
        root.Add<Probe>(p => p.Created = () => throw new InvalidOperationException("broken"));
        // Sits on the same object after the broken probe, so it shows that the exception did not
        // cut the waking short.
        root.Add<Probe>(p => p.Log = calls);
        Scene.Add(root);
        Loop.Step();
        Assert.Contains("root frame", calls);
        Assert.Equal("broken", Assert.Single(Failures).Message);
    }

    [Fact]
    public void Destroying_counts_at_once_and_ends_tweens_waits_and_components_with_the_frame()
    {
        var root = new SceneObject("root");
        var child = new SceneObject("child", root);
        child.Add<Probe>(p => p.Log = calls);
        Scene.Add(root);
        var tween = child.Transform.ScaleTo(2, 1);
        // The token of the child ends this wait, although it is the root that gets destroyed.
        var wait = Wait.Seconds(5, child.Destroyed);
        root.Destroy();
        Assert.False(child.IsAlive);
        // Destroy marks the whole tree as dead immediately but leaves the cleaning up to the next
        // step, so the tween still runs here.
        Assert.True(tween.IsRunning);

        Loop.Step();
        Assert.False(tween.IsRunning);
        Assert.True(wait.IsCanceled);
        Assert.Equal(["child off", "child destroyed"], calls[^2..]);
    }

    [Fact]
    public void What_goes_takes_others_along_though_somebody_who_hears_of_it_fails()
    {
        var (first, second) = (new SceneObject("first"), new SceneObject("second"));
        // The second object is destroyed while the first is being cleared away. It must still go
        // within the same step, although a listener of the first one throws.
        first.Add<Probe>(p => p.Ended = second.Destroy);
        second.Add<Probe>(p => p.Log = calls);
        Scene.Add(first);
        Scene.Add(second);
        first.Destroyed.Register(() => throw new InvalidOperationException("broken"));
        first.Destroy();
        Loop.Step();
        Assert.Equal("second destroyed", calls[^1]);
        Assert.Null(Scene.FindObject("first"));
        Assert.Single(Failures);
    }

    [Fact]
    public void A_component_that_is_switched_off_and_on_is_called_once_a_frame()
    {
        var probe = new SceneObject("root").Add<Probe>(p => p.Log = calls);
        Scene.Add(probe.Object);
        Loop.Step();
        probe.Enabled = false;
        probe.Enabled = true;
        // Drops the entries for off and on. A second "root frame" would mean that switching on had
        // entered the component twice, and "root first" that its first frame was repeated.
        calls.Clear();
        Loop.Step();
        Assert.Equal(["root frame"], calls);
    }

    [Fact]
    public void A_scene_is_built_over_several_frames_and_wakes_whole()
    {
        Scene.LoadPriority = LoadPriority.Low;
        Scene.Define("Big", Enumerable.Repeat<Action<Scene>>(s =>
        {
            // Makes the building steps slow, so that a load of low priority spreads them over
            // frames.
            Thread.Sleep(3);
            s.Add(new SceneObject("part"));
        }, 3).ToArray());
        var loading = Scene.LoadAsync("Big");
        // The scene cannot be found until all three steps are done. Being complete at frame 2 fits
        // one step inside the call and one in each of two frames.
        Assert.Null(Scene.Find("Big"));
        Loop.StepUntil(() => loading.IsCompleted);
        Assert.Equal(2, Clock.Frame);
        Assert.True(Scene.FindObject("part")!.IsActiveInScene);
    }

    /// <summary>
    /// Hides the Probe of the namespace within this class.
    /// </summary>
    sealed class Probe : Component
    {
        /// <summary>
        /// A probe that is given no list writes into one of its own, which nobody reads.
        /// </summary>
        public List<string> Log { get; set; } = [];
        public Action? Created { get; set; }
        public Action? Ended { get; set; }

        protected override void OnCreate()
        {
            Log.Add($"{Name} created");
            // Runs after the entry is written, so a callback that throws or hides the object still
            // leaves its trace.
            Created?.Invoke();
        }

        protected override void OnEnable() => Log.Add($"{Name} on");

        protected override void OnFirstFrame() => Log.Add($"{Name} first");

        protected override void OnFrame() => Log.Add($"{Name} frame");

        protected override void OnDisable() => Log.Add($"{Name} off");

        protected override void OnDestroy()
        {
            Log.Add($"{Name} destroyed");
            Ended?.Invoke();
        }
    }
}
