using System.Collections.Concurrent;
using System.Diagnostics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The one thread of app logic. A frame is: input, work posted by other threads, waits that end, frame callbacks,
/// tweens, late callbacks, layout, end-of-frame waits, drawing. What fails is logged and stops nothing.
/// </summary>
public static class Loop
{
    static readonly ConcurrentQueue<Action> posted = new();
    static readonly List<Component> components = [];
    static readonly List<SceneObject> doomed = [];
    static readonly AutoResetEvent woken = new(false);
    static Thread? thread;

    internal static bool IsInFrame { get; private set; }
    internal static bool IsHere => thread == Thread.CurrentThread;

    /// <summary>What awaits on an earlier one was begun before the last <see cref="Reset"/>.</summary>
    internal static LoopContext Context { get; private set; } = new();

    /// <summary>Opens the window and runs until the program ends.</summary>
    public static void Run(string title, int width, int height)
    {
        using var window = new Window(title, width, height);
        var last = Stopwatch.GetTimestamp();
        while (Application.IsRunning)
        {
            window.ReadEvents();
            var started = Stopwatch.GetTimestamp();
            var changed = Frame(Stopwatch.GetElapsedTime(last).TotalSeconds, true, !Application.IsPaused);
            last = started;
            window.Show(changed);
            // A minimised game still keeps its place in a queue and its match alive.
            var rate = Application.IsPaused ? 10 : Application.FrameRate;
            if (rate > 0)
                window.Rest(1000.0 / rate - Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }
    }

    /// <summary>Runs without a window, in real time, until the program ends.</summary>
    public static void RunHeadless()
    {
        var last = Stopwatch.GetTimestamp();
        while (Application.IsRunning)
        {
            var started = Stopwatch.GetTimestamp();
            Frame(Stopwatch.GetElapsedTime(last).TotalSeconds, true, true);
            last = started;
            var left = 1000.0 / Math.Max(1, Application.FrameRate) - Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            if (left > 0)
                woken.WaitOne((int)Math.Ceiling(left));
        }
    }

    /// <summary>Starts the next frame now instead of at its time. From any thread; for what must be seen without delay, such as a camera's picture.</summary>
    public static void Wake()
    {
        if (Application.IsPaused)
            return;
        woken.Set();
        Window.Wake();
    }

    /// <summary>One whole frame that moves both clocks by exactly this much. Needs neither window nor sound device.</summary>
    /// <param name="draws">Drawing takes most of the time: whoever runs many frames and looks at the last one does without.</param>
    public static void Step(float seconds = 1 / 60f, bool draws = true) => Frame(seconds, false, draws);

    /// <summary>Frames until a condition holds, of which only the last is drawn; fails when that takes too long, and names the canvases in view.</summary>
    public static void StepUntil(Func<bool> condition, double atMost = 10)
    {
        // Real time counts too: what is waited for may come from another thread.
        var started = Stopwatch.GetTimestamp();
        for (var passed = 0.0; !condition(); passed += 1 / 60.0)
        {
            if (passed > atMost && Stopwatch.GetElapsedTime(started).TotalSeconds > atMost)
                throw new TimeoutException($"Not within {atMost} s. In view: {string.Join(", ", CanvasesInView())}");
            Step(draws: false);
            if (passed > atMost)
                Thread.Sleep(1);
        }

        Stage.Draw();
    }

    /// <summary>Runs work on the loop, at the start of the next frame. From any thread.</summary>
    public static void Post(Action work) => posted.Enqueue(work);

    /// <summary>Starts work without waiting for it: a failure is logged, a cancellation is silent.</summary>
    public static void Forget(this Task task)
    {
        if (!task.IsCompletedSuccessfully)
            Watch(task).GetAwaiter();

        static async Task Watch(Task task)
        {
            try
            {
                await task;
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception e)
            {
                EngineLog.Write(e);
            }
        }
    }

    /// <summary>Ends scenes, tweens and waits and takes everything back to the start. Fails when a wait has outlived its owner.</summary>
    public static void Reset()
    {
        Enter();
        Scene.Reset();
        Tween.Reset();
        var leftOver = Wait.Pending;
        Wait.Reset();
        posted.Clear();
        components.Clear();
        doomed.Clear();
        Speaker.Reset();
        Layout.Reset();
        Input.Reset();
        Clock.Reset();
        Application.Reset();
        Stage.Reset();
        Context = new LoopContext();
        Enter();
        if (leftOver > 0)
            throw new InvalidOperationException($"{leftOver} waits outlived everything that could end them.");
    }

    internal static void Add(Component component)
    {
        if (!component.Has.Any || component.IsListed)
            return;
        component.IsListed = true;
        components.Add(component);
    }

    internal static void DestroyAtEndOfFrame(SceneObject item) => doomed.Add(item);

    /// <summary>Runs what may fail: that is logged, and everything else goes on.</summary>
    internal static void Guard(Action work, object? context = null)
    {
        try
        {
            work();
        }
        catch (Exception e)
        {
            EngineLog.Write(e, context);
        }
    }

    static IReadOnlyList<SKRectI> Frame(double seconds, bool capped, bool draws)
    {
        Enter();
        Clock.Begin(seconds, capped);
        IsInFrame = true;
        try
        {
            Input.RunFrame();
            RunPosted();
            Clock.RunTimers(seconds);
            Speaker.Advance(seconds);
            Wait.RunFrame();
            RunPosted();
            foreach (var component in Running())
                if (component.IsRunning)
                    component.Frame();
            Tween.RunFrame();
            RunPosted();
            foreach (var component in Running())
                if (component is { IsRunning: true, Has.LateFrame: true })
                    component.LateFrame();
            DestroyDoomed();
            Guard(Layout.RunFrame);
            foreach (var component in components.ToArray())
                if (component is { IsRunning: true, Has.Resized: true })
                    component.CheckSize();
            Guard(Layout.RunFrame);
            Wait.RunEndOfFrame();
            DestroyDoomed();
        }
        finally
        {
            IsInFrame = false;
        }

        return draws ? Stage.Draw() : [];
    }

    // What the work itself posts waits for the next round.
    static void RunPosted()
    {
        for (var count = posted.Count; count > 0 && posted.TryDequeue(out var work); count--)
            Guard(work);
    }

    // In the order of waking.
    static Component[] Running()
    {
        components.RemoveAll(c => !(c.IsListed = c.IsRunning));
        return [.. components];
    }

    static void DestroyDoomed()
    {
        if (doomed.Count == 0)
            return;
        // The end of one may bring that of others.
        for (var i = 0; i < doomed.Count; i++)
            doomed[i].DestroyNow();
        doomed.Clear();
        Tween.StopOrphans();
    }

    static IEnumerable<string> CanvasesInView() =>
        Scene.Loaded.SelectMany(s => s.Roots).SelectMany(r => r.AllInChildren<Canvas>()).Where(c => c.IsRunning).Select(c => c.Name);

    static void Enter()
    {
        if (thread == Thread.CurrentThread && SynchronizationContext.Current == Context)
            return;
        thread = Thread.CurrentThread;
        SynchronizationContext.SetSynchronizationContext(Context);
    }
}
