/*
 * Derives one running state from a component's own flags and its object's activity, and calls the
 * callbacks that belong to each change through Loop.Guard. Create has to come before
 * UpdateRunning, which starts nothing until isCreated is set. A start puts the component on the
 * Loop before OnEnable; Frame, LateFrame and CheckSize then serve its frames. End closes the life
 * for good, since isEnded keeps UpdateRunning from starting it again.
 */
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>A piece of behaviour on a scene object. Its callbacks run on the frame loop; one that fails is logged and stops nothing.</summary>
public abstract class Component
{
    /// <summary>
    /// Shared by all components and keyed by the concrete type, so that the reflection in
    /// Callbacks.Of runs once for a type, not for each instance.
    /// </summary>
    static readonly Dictionary<Type, Callbacks> overridden = [];

    Callbacks? callbacks;
    Vector2 size;
    bool enabled = true, isCreated, hadFirstFrame, isEnded;

    public SceneObject Object { get; internal set; } = null!;
    public RectTransform Transform => Object.Transform;
    public string Name => Object.Name;
    public bool IsAlive => !isEnded && Object.IsAlive;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            Stage.Touch();
            UpdateRunning();
        }
    }

    /// <summary>Takes this component off its object.</summary>
    public void Remove()
    {
        if (isEnded)
            return;
        Object.Remove(this);
        // Read only after Object.Remove, so that OnDisable is not called twice if that has already
        // stopped the component.
        var wasRunning = IsRunning;
        IsRunning = false;
        if (wasRunning)
            Guard(OnDisable);
        End();
    }

    /// <summary>Once, at the first activation.</summary>
    protected virtual void OnCreate()
    {
    }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Once, before the first <see cref="OnFrame"/>.</summary>
    protected virtual void OnFirstFrame()
    {
    }

    protected virtual void OnFrame()
    {
    }

    protected virtual void OnLateFrame()
    {
    }

    protected virtual void OnDisable()
    {
    }

    protected virtual void OnDestroy()
    {
    }

    protected virtual void OnResized()
    {
    }

    /// <summary>The window was restored, or is about to be minimised.</summary>
    protected virtual void OnFocus(bool gained)
    {
    }

    protected virtual void OnPause(bool paused)
    {
    }

    /// <summary>Enabled, awake and active.</summary>
    protected internal bool IsRunning { get; private set; }

    /// <summary>The frame loop has it among the components to call.</summary>
    internal bool IsListed { get; set; }

    internal Callbacks Has => callbacks ??= Callbacks.Of(GetType());

    internal void Create()
    {
        if (isCreated || isEnded)
            return;
        isCreated = true;
        Guard(OnCreate);
    }

    internal void UpdateRunning()
    {
        var running = isCreated && enabled && !isEnded && Object.IsActiveInScene;
        if (running == IsRunning)
            return;
        // Stored before the callback: an OnEnable that sets Enabled to false comes back in here,
        // finds the component running and gets its OnDisable.
        IsRunning = running;
        if (running)
            Loop.Add(this);
        Guard(running ? OnEnable : OnDisable);
    }

    internal void End()
    {
        if (isEnded)
            return;
        isEnded = true;
        // A component that never had its OnCreate gets no OnDestroy either.
        if (isCreated)
            Guard(OnDestroy);
    }

    internal void Frame()
    {
        if (!hadFirstFrame)
        {
            hadFirstFrame = true;
            if (Has.FirstFrame)
                Guard(OnFirstFrame);
        }

        // Asked anew, since OnFirstFrame may have disabled the component.
        if (IsRunning && Has.Frame)
            Guard(OnFrame);
    }

    internal void LateFrame() => Guard(OnLateFrame);

    internal void CheckSize()
    {
        // The kept size begins at zero, so the first check of a rectangle with any extent already
        // calls OnResized.
        var now = Transform.Rect.Size;
        if (now == size)
            return;
        size = now;
        Guard(OnResized);
    }

    internal void Focus(bool gained) => Guard(() => OnFocus(gained));

    internal void Pause(bool paused) => Guard(() => OnPause(paused));

    internal void Guard(Action callback) => Loop.Guard(callback, this);

    /// <summary>Which frame callbacks a type overrides: the others are never called.</summary>
    internal sealed record Callbacks(bool FirstFrame, bool Frame, bool LateFrame, bool Resized)
    {
        public bool Any => FirstFrame || Frame || LateFrame || Resized;

        public static Callbacks Of(Type type)
        {
            if (overridden.TryGetValue(type, out var known))
                return known;
            return overridden[type] = new Callbacks(Has(nameof(OnFirstFrame)), Has(nameof(OnFrame)), Has(nameof(OnLateFrame)), Has(nameof(OnResized)));

            // GetMethod finds the most derived version, so an override in a class between the type
            // and Component counts too.
            bool Has(string name) =>
                type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
        }
    }
}
