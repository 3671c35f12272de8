namespace Game.Tools;

/// <summary>A small thing that floats over the game. It can be dragged, and rests at the nearest edge.</summary>
public sealed class DebugMover : Component, IPointerClick, IDragBegin, IDrag, IDragEnd
{
    const float Seconds = 0.25f;

    Vector2 room;

    public Action? Tapped { get; set; }

    /// <param name="place">Where it is seen first, from the middle of the layer.</param>
    public static DebugMover Create(SceneObject layer, string name, Vector2 size, Vector2 place, Action tapped)
    {
        var plate = ToolLook.Card(layer, name).At(place.X, place.Y, size.X, size.Y, Alignment.MiddleCenter);
        (plate.Color, plate.Corner) = (Palette.Grape, size.Y / 2);
        var mover = plate.Object.Add<DebugMover>(added => added.Tapped = tapped);
        var close = ToolLook.Glyph(plate.Object, "i-close", () => mover.Object.IsActive = false).At(0, 0, 44, 44, Alignment.UpperRight);
        close.Object.Get<Image>()!.Corner = 22;
        close.Transform.Children[0].SizeDelta = new(24);
        return mover;
    }

    public void PointerClick(PointerEvent e) => Tapped?.Invoke();

    public void DragBegin(PointerEvent e) => Tween.StopAll(Transform);

    public void Drag(PointerEvent e) => Transform.AnchoredPosition = Transform.Parent!.FromScreen(e.Position);

    public void DragEnd(PointerEvent e) => GoToEdge();

    /// <summary>The place at the nearest edge, all counted from the middle of the room. What lies as near to two edges goes up or down.</summary>
    internal static Vector2 NearestEdge(Vector2 place, Vector2 room, Vector2 size)
    {
        var most = Vector2.Max(Vector2.Zero, (room - size) / 2);
        var inside = Vector2.Clamp(place, -most, most);
        var toEdge = room / 2 - Vector2.Abs(place);
        return toEdge.X < toEdge.Y ? inside with { X = place.X < 0 ? -most.X : most.X } : inside with { Y = place.Y < 0 ? -most.Y : most.Y };
    }

    protected override void OnFrame()
    {
        // At its first sight, and when the window has another shape.
        if (room == Transform.Parent!.Rect.Size)
            return;
        room = Transform.Parent.Rect.Size;
        GoToEdge();
    }

    void GoToEdge() => Transform.MoveTo(NearestEdge(Transform.AnchoredPosition, Transform.Parent!.Rect.Size, Transform.Rect.Size), Seconds, new() { Ease = Ease.Linear, RealTime = true });
}
