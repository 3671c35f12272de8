/*
 * Draws the pictures of a web page in a child image and turns pointer, wheel and key events into
 * calls on that page. Setting Page ties Show to its Painted event, and Show swaps in each new
 * texture, which the surface then owns. Drags are only noted in movedTo, and MoveOn passes them on
 * once a frame or just before a release. Without a page, input is dropped.
 */
namespace Game.Web.Browser;

/// <summary>Shows a page in its rectangle and hands on to it what the player does there.</summary>
public sealed class WebSurface : Component, IPointerDown, IPointerUp, IDrag, IScroll, IKeys
{
    Image picture = null!;
    Vector2? movedTo;

    /// <summary>Its last picture stays until another page sends one.</summary>
    public IWebPage? Page
    {
        get;
        set
        {
            // The former page is let go but not disposed, so whoever set it still has to end it.
            if (field is not null)
                field.Painted -= Show;
            field = value;
            if (field is not null)
                field.Painted += Show;
        }
    }

    /// <summary>A hidden page takes nothing.</summary>
    public bool IsVisible
    {
        get => picture.Enabled;
        set
        {
            picture.Enabled = value;
            if (!value && Input.Focused == this)
                Input.ClearFocus();
        }
    }

    /// <summary>In pixels of the window, so that nothing is scaled.</summary>
    public Vector2 Size => Vector2.Max(Vector2.One, Vector2.Round(Transform.Rect.Size * Transform.WorldScale.X));

    public void Clear()
    {
        IsVisible = false;
        picture.Texture?.Dispose();
        picture.Texture = null;
    }

    public void PointerDown(PointerEvent e)
    {
        Input.Focused = this;
        Page?.Press(PlaceOf(e));
    }

    // As often as the page can be seen to follow.
    public void Drag(PointerEvent e) => movedTo = PlaceOf(e);

    public void PointerUp(PointerEvent e)
    {
        // The last drag may still be waiting for the frame's end; sent after the release, it would
        // no longer belong to the drag.
        MoveOn();
        Page?.Release();
    }

    public void Scroll(PointerEvent e) => Page?.Scroll(PlaceOf(e), e.Delta);

    public void Typed(string text) => Page?.Type(text);

    public void Pressed(KeyPress press)
    {
        if (press is { Control: true, Key: Key.V })
            Page?.Paste(Application.Clipboard);
        else if (press is { Control: true, Key: Key.C or Key.X })
            CopyAsync(isCut: press.Key == Key.X).ForgetWithPage();
        else
            Page?.Press(press);
    }

    public void FocusLost()
    {
    }

    protected override void OnCreate()
    {
        picture = new SceneObject("Picture", Object).Add<Image>(image => image.Enabled = false);
        (picture.Transform.AnchorMin, picture.Transform.AnchorMax, picture.Transform.Pivot) = (Vector2.UnitY, Vector2.UnitY, Vector2.UnitY);
    }

    protected override void OnResized() => Page?.Resize(Size);

    protected override void OnLateFrame()
    {
        MoveOn();
        if (picture.Texture is not { } shown)
            return;
        // Pixel upon pixel; while the window changes its size the last picture is stretched.
        var scale = Transform.WorldScale.X;
        var (width, top) = (Transform.Rect.Width, Transform.ToWorld(new Vector3(0, Transform.Rect.YMax, 0)).Y);
        // The height follows the picture's own proportions: 540 by 1080 in a width of 300 becomes
        // 600 high.
        picture.Transform.SizeDelta = new Vector2(width, width * shown.Height / shown.Width);
        // Moves the upper edge onto a whole pixel: with top 100.4 and scale 2 the shift is -0.2.
        picture.Transform.AnchoredPosition = new Vector2(0, (MathF.Round(top) - top) / scale);
    }

    protected override void OnDisable() => IsVisible = false;

    void Show(Texture texture)
    {
        // Replaced first and disposed afterwards, so the image never holds a disposed texture.
        var former = picture.Texture;
        picture.Texture = texture;
        former?.Dispose();
    }

    void MoveOn()
    {
        if (movedTo is { } place)
            Page?.Move(place);
        movedTo = null;
    }

    async Task CopyAsync(bool isCut)
    {
        // The page is kept in a local, so a cut deletes where it copied even if Page changes
        // during the wait. An empty selection leaves the clipboard alone.
        if (Page is not { } page || await page.GetSelectionAsync() is not { Length: > 0 } text)
            return;
        Application.Clipboard = text;
        if (isCut)
            page.Press(new KeyPress(Key.Delete));
    }

    Vector2 PlaceOf(PointerEvent e)
    {
        var place = Transform.FromScreen(e.Position);
        // Flips y to count downwards: with XMin -100, YMax 200 and scale 2, the local place (-50,
        // 150) becomes (100, 100).
        return new Vector2(place.X - Transform.Rect.XMin, Transform.Rect.YMax - place.Y) * Transform.WorldScale.X;
    }
}
