using System.Numerics;

namespace Engine;

/// <summary>The on-screen keyboard: shown or not, and how many pixels it covers.</summary>
public readonly record struct KeyboardArea(bool Visible, float Height);

/// <summary>The pointer, treated as one finger, and the keyboard.</summary>
public static class Input
{
    /// <summary>A press that moves further than this many pixels is a drag.</summary>
    const float DragDistance = 10;

    static readonly Queue<Action> events = new();
    static Vector2 pressedAt;
    static SceneObject? pressed, clicked, dragged;
    static bool isDragging;

    public static Vector2 Position { get; private set; }
    public static bool IsDown { get; private set; }

    /// <summary>In this frame.</summary>
    public static bool WentDown { get; private set; }
    public static KeyboardArea Keyboard { get; set; }

    /// <summary>Who gets text and keys.</summary>
    public static IKeys? Focused
    {
        get;
        set
        {
            if (field == value)
                return;
            var former = field;
            field = value;
            former?.FocusLost();
            // Whoever lost it may have given it on.
            Window.AcceptText(field is not null);
        }
    }

    public static void ClearFocus() => Focused = null;

    internal static void Move(Vector2 position) => events.Enqueue(() => Moved(position));

    internal static void Press(Vector2 position) => events.Enqueue(() => Pressed(position));

    internal static void Release(Vector2 position) => events.Enqueue(() => Released(position));

    /// <summary>The finger is lost without having been lifted: what it holds is let go, and nothing is clicked.</summary>
    internal static void Lose() => events.Enqueue(() =>
    {
        clicked = null;
        Released(Position);
    });

    internal static void Wheel(Vector2 position, Vector2 turn) => events.Enqueue(() => Tell<IScroll>(HandlerAt<IScroll>(position), h => h.Scroll, new PointerEvent(position, turn)));

    internal static void Type(string text) => events.Enqueue(() => Focused?.Typed(text));

    internal static void Press(KeyPress press) => events.Enqueue(() => Focused?.Pressed(press));

    internal static void RunFrame()
    {
        WentDown = false;
        while (events.TryDequeue(out var next))
        {
            Loop.Guard(next);
            // A press and its release are never lost in one frame: who asks once a frame sees both.
            if (WentDown && events.Count > 0)
                break;
        }
    }

    internal static void Reset()
    {
        events.Clear();
        Focused = null;
        (pressed, clicked, dragged, isDragging) = (null, null, null, false);
        (Position, IsDown, WentDown, Keyboard) = (default, false, false, default);
    }

    static void Pressed(Vector2 position)
    {
        if (IsDown)
            Released(position);
        (Position, pressedAt, IsDown, WentDown, isDragging) = (position, position, true, true, false);
        var hit = Stage.Hit(position)?.Object;
        pressed = Above<IPointerDown>(hit);
        clicked = Above<IPointerClick>(hit);
        dragged = Above<IDrag>(hit);
        if (Focused is Component focused && (hit is null || !IsWithin(hit, focused.Object)))
            ClearFocus();
        Tell<IPointerDown>(pressed, h => h.PointerDown, new PointerEvent(position));
    }

    static void Moved(Vector2 position)
    {
        var delta = position - Position;
        Position = position;
        if (!IsDown || dragged is null)
            return;
        if (!isDragging)
        {
            if (Vector2.Distance(position, pressedAt) < DragDistance)
                return;
            isDragging = true;
            if (dragged != pressed)
                LetGo(position);
            clicked = null;
            Tell<IDragBegin>(dragged, h => h.DragBegin, new PointerEvent(pressedAt));
            delta = position - pressedAt;
        }

        Tell<IDrag>(dragged, h => h.Drag, new PointerEvent(position, delta));
    }

    static void Released(Vector2 position)
    {
        if (!IsDown)
            return;
        Moved(position);
        IsDown = false;
        LetGo(position);
        var (click, drag) = (clicked, dragged);
        (clicked, dragged) = (null, null);
        if (isDragging)
            Tell<IDragEnd>(drag, h => h.DragEnd, new PointerEvent(position));
        else if (click is { IsActiveInScene: true } && HandlerAt<IPointerClick>(position) == click)
            Tell<IPointerClick>(click, h => h.PointerClick, new PointerEvent(position));
    }

    // The one that got the press hears of its end even when it was disabled meanwhile: a claw must never run on.
    static void LetGo(Vector2 position)
    {
        var was = pressed;
        pressed = null;
        Tell<IPointerUp>(was, h => h.PointerUp, new PointerEvent(position));
    }

    static SceneObject? HandlerAt<T>(Vector2 position)
        where T : class => Above<T>(Stage.Hit(position)?.Object);

    static SceneObject? Above<T>(SceneObject? at)
        where T : class
    {
        while (at is not null && at.Get<T>() is null)
            at = at.Parent;
        return at;
    }

    static bool IsWithin(SceneObject? at, SceneObject outer)
    {
        while (at is not null && at != outer)
            at = at.Parent;
        return at is not null;
    }

    static void Tell<T>(SceneObject? at, Func<T, Action<PointerEvent>> handler, PointerEvent e)
        where T : class
    {
        if (at is null)
            return;
        foreach (var component in at.Components.ToArray())
            if (component is T found && !e.Used)
                component.Guard(() => handler(found)(e));
    }
}
