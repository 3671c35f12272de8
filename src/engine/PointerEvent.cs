using System.Numerics;

namespace Engine;

/// <summary>What the finger does, in window pixels from the lower left corner.</summary>
public sealed class PointerEvent(Vector2 position, Vector2 delta = default)
{
    public Vector2 Position { get; } = position;

    /// <summary>The way since the last event; for the wheel, how far it turned.</summary>
    public Vector2 Delta { get; } = delta;

    /// <summary>Set by a handler that wants nobody further up to see the event.</summary>
    public bool Used { get; set; }
}

/// <summary>Handlers: the nearest object above the touched one that has one gets the event.</summary>
public interface IPointerDown
{
    void PointerDown(PointerEvent e);
}

/// <summary>Goes to the object that got the press, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void PointerUp(PointerEvent e);
}

/// <summary>Down and up on the same object, without a drag between them.</summary>
public interface IPointerClick
{
    void PointerClick(PointerEvent e);
}

public interface IDragBegin
{
    void DragBegin(PointerEvent e);
}

public interface IDrag
{
    void Drag(PointerEvent e);
}

public interface IDragEnd
{
    void DragEnd(PointerEvent e);
}

public interface IScroll
{
    void Scroll(PointerEvent e);
}
