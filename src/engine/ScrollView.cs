using System.Numerics;

namespace Engine;

/// <summary>Moves a content behind a viewport. Positions go from 0 to 1: x 0 is left, y 1 is the top.</summary>
public sealed class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IScroll
{
    /// <summary>Share of the speed that is left after a second without a finger.</summary>
    const float Friction = 0.135f;
    const float WheelStep = 120, SlowestSpeed = 10, RoomAround = 100;

    // How far the content is to glide from where it is now.
    Vector2 way;
    Vector2 told = new(-1), draggedInFrame;
    bool isDragged;

    public RectTransform Content { get; set; } = null!;
    public RectTransform Viewport { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Also for changes from code.</summary>
    public Action<Vector2>? Changed { get; set; }
    public Action? DragEnded { get; set; }

    public Vector2 Position
    {
        get
        {
            var (hidden, offset) = (Hidden, Offset);
            return new Vector2(hidden.X > 0 ? offset.X / hidden.X : 0, hidden.Y > 0 ? 1 - offset.Y / hidden.Y : 1);
        }
        set
        {
            var hidden = Hidden;
            Offset = new Vector2(value.X * hidden.X, (1 - value.Y) * hidden.Y);
            StopMoving();
            Tell();
        }
    }

    public void StopMoving() => Velocity = way = Vector2.Zero;

    /// <summary>Scrolls until a position is reached.</summary>
    public Tween ScrollTo(Vector2 position, float seconds, TweenOptions? options = null)
    {
        var from = Position;
        return Tween.Run(0, 1, seconds, t => Position = Vector2.Lerp(from, position, t), (options ?? new TweenOptions()) with { Target = this });
    }

    public void DragBegin(PointerEvent e)
    {
        isDragged = true;
        Tween.StopAll(this);
        StopMoving();
    }

    public void Drag(PointerEvent e)
    {
        var scale = Viewport.WorldScale;
        var way = new Vector2(Horizontal ? -e.Delta.X / scale.X : 0, Vertical ? e.Delta.Y / scale.Y : 0);
        var beyond = Beyond(Offset + way);
        // Past an end the content follows more and more slowly.
        if (beyond.X * way.X > 0)
            way.X *= 0.35f;
        if (beyond.Y * way.Y > 0)
            way.Y *= 0.35f;
        Offset += way;
        draggedInFrame += way;
        Tell();
    }

    public void DragEnd(PointerEvent e)
    {
        isDragged = false;
        DragEnded?.Invoke();
    }

    public void Scroll(PointerEvent e) => GlideTo(Offset + way + (Vertical ? new Vector2(0, -e.Delta.Y) : new Vector2(e.Delta.X - e.Delta.Y, 0)) * WheelStep);

    /// <summary>Glides up or down as far as it takes to see a part of the content, with a little room around it.</summary>
    public void Reveal(RectTransform part)
    {
        float At(float y) => Viewport.ToLocal(part.ToWorld(new(0, y, 0))).Y;
        var (above, below) = (At(part.Rect.YMax) + RoomAround - Viewport.Rect.YMax, Viewport.Rect.YMin + RoomAround - At(part.Rect.YMin));
        if (above > 0 || below > 0)
            GlideTo(Offset + new Vector2(0, below > 0 ? below : -above));
    }

    protected override void OnLateFrame()
    {
        if (isDragged)
        {
            // By the frame, however many steps the pointer told of: a finger that rests loses its speed.
            if (Clock.RealDelta > 0)
                Velocity = Vector2.Lerp(Velocity, draggedInFrame / Clock.RealDelta, 0.5f);
            draggedInFrame = Vector2.Zero;
            return;
        }

        if (way != Vector2.Zero)
        {
            var step = Glide(way);
            Offset += step;
            way -= step;
        }

        var beyond = Beyond(Offset);
        if (beyond != Vector2.Zero)
        {
            // Soft ends: comes back by itself.
            Offset -= Glide(beyond);
            Velocity -= Glide(Velocity);
        }

        if (Velocity != Vector2.Zero)
        {
            Offset += Velocity * Clock.RealDelta;
            Velocity *= MathF.Pow(Friction, Clock.RealDelta);
            if (Velocity.Length() < SlowestSpeed)
                StopMoving();
        }

        Tell();
    }

    void GlideTo(Vector2 goal)
    {
        Tween.StopAll(this);
        Velocity = Vector2.Zero;
        way = goal - Beyond(goal) - Offset;
    }

    // This frame's part of a way that ends softly.
    static Vector2 Glide(Vector2 way) => way.Length() < 0.5f ? way : way * (1 - MathF.Exp(-14 * Clock.RealDelta));

    // How far the content has scrolled away from its upper left corner.
    Vector2 Offset
    {
        get
        {
            var (view, content) = (Viewport.Rect, InViewport());
            return new Vector2(view.XMin - content.XMin, content.YMax - view.YMax);
        }
        set
        {
            var change = value - Offset;
            if (change != Vector2.Zero)
                Content.AnchoredPosition += change * new Vector2(-1, 1);
        }
    }

    Vector2 Hidden => Vector2.Max(Vector2.Zero, InViewport().Size - Viewport.Rect.Size);

    Vector2 Beyond(Vector2 offset) => offset - Vector2.Clamp(offset, Vector2.Zero, Hidden);

    Rect InViewport()
    {
        var rect = Content.Rect;
        var place = Content.LocalPosition;
        var scale = Content.LocalScale;
        return new Rect(place.X + rect.XMin * scale.X, place.Y + rect.YMin * scale.Y, rect.Width * scale.X, rect.Height * scale.Y);
    }

    void Tell()
    {
        var position = Position;
        if (position == told)
            return;
        told = position;
        Changed?.Invoke(position);
    }
}
