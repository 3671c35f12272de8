namespace Game.MainMenu.Arena;

/// <summary>
/// Turns a row of cards like pages: it follows the finger and comes to rest with one card in the middle, which the dots
/// below show. Stands on the object of the row's scroll view, before it: the wheel turns pages too.
/// </summary>
public sealed partial class ScrollIndicator : Component, IScroll, IPointerClick
{
    const float SnapDuration = 0.35f;

    /// <summary>Seconds for which a thrown row would go on at its speed.</summary>
    const float Throw = 0.3f;

    ScrollView scroll = null!;
    Tween? scrolling;
    int count;

    public int Current { get; private set; }

    int Last => count - 1;

    /// <param name="cards">How many there are now; 0 turns nothing and shows no dots.</param>
    public void Initialize(int cards)
    {
        if (cards == count)
            return;
        count = cards;
        Current = Math.Clamp(Current, 0, Math.Max(0, Last));
        FillDots();
        ShowCurrent(instant: true);
    }

    public void ResetToFirst()
    {
        scrolling?.Stop();
        scroll.Position = Vector2.UnitY;
        Choose(0);
    }

    void IScroll.Scroll(PointerEvent e)
    {
        if (count < 2)
            return;
        e.Used = true;
        // One card for each turn, however finely the wheel counts.
        var turn = e.Delta.X - e.Delta.Y;
        if (turn != 0 && scrolling is not { IsRunning: true })
            ScrollTo(Current + MathF.Sign(turn));
    }

    /// <summary>Beside the card in the middle: brings the one that looks in there.</summary>
    void IPointerClick.PointerClick(PointerEvent e) => ScrollTo(Current + (Transform.FromScreen(e.Position).X < Transform.Rect.Center.X ? -1 : 1));

    void Moved(Vector2 position)
    {
        // While it scrolls by itself, the dot of its goal is lit already.
        if (scrolling is not { IsRunning: true })
            Choose((int)MathF.Round(position.X * Last));
    }

    void Settle()
    {
        var room = scroll.Content.Rect.Width - scroll.Viewport.Rect.Width;
        ScrollTo((int)MathF.Round((scroll.Position.X + scroll.Velocity.X * Throw / Math.Max(1, room)) * Last));
    }

    void ScrollTo(int card)
    {
        if (count < 2)
            return;
        Choose(card);
        scroll.StopMoving();
        scrolling = scroll.ScrollTo(new Vector2((float)Current / Last, scroll.Position.Y), SnapDuration, new() { Ease = Ease.OutCubic, RealTime = true });
    }

    void Choose(int card)
    {
        card = Math.Clamp(card, 0, Math.Max(0, Last));
        if (card == Current)
            return;
        Current = card;
        ShowCurrent(instant: false);
    }
}
