using System.Diagnostics;
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window on the desktop: brings in what the player does, and shows the picture that the stage drew.</summary>
sealed unsafe class Window : IDisposable
{
    /// <summary>Width for the height: the shapes that a phone has. A window of another shape stays dark beside the picture.</summary>
    const float Narrowest = 9 / 22f, Widest = 1 / 2f;

    static Window? open;
    static string clipboard = "";

    readonly SDL_Window* handle;

    // Where the picture's upper left corner lies in the window, in pixels.
    SDL_Point corner;
    bool needsAll = true;

    public Window(string title, int width, int height)
    {
        // Without a session bus the window's library would try to start one, and may wait for it for ever.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is null)
            SDL_setenv_unsafe("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new InvalidOperationException($"No window can be opened here: {SDL_GetError()}");
        // The picture is drawn in memory. Where there is no graphics card, SDL would take it to the screen by way of an emulated one.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        // The click that brings the window to the front counts, as in other programs.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        handle = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (handle is null)
            throw new InvalidOperationException($"No window can be opened here: {SDL_GetError()}");
        SDL_SetWindowAspectRatio(handle, Narrowest, Widest);
        SDL_SetWindowMinimumSize(handle, 270, 540);
        FitDesktop(width, height);
        open = this;
        TakeSize();
        Speaker.Open();
    }

    public static string Clipboard
    {
        get => open is null ? clipboard : SDL_GetClipboardText() ?? "";
        set
        {
            clipboard = value;
            if (open is not null)
                SDL_SetClipboardText(value);
        }
    }

    /// <summary>Where another window of this width lies beside this one, or as far to the side as the desktop allows; null without a window.</summary>
    public static (int X, int Y)? FindPlaceBeside(int width)
    {
        int x, y, own, frame = 0;
        SDL_Rect room;
        if (open is null || !SDL_GetWindowPosition(open.handle, &x, &y) || !SDL_GetWindowSize(open.handle, &own, null)
            || !SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(open.handle), &room))
            return null;
        SDL_GetWindowBordersSize(open.handle, &frame, null, null, null);
        var (right, left) = (x + own, x - width);
        return (right + width <= room.x + room.w ? right : left >= room.x ? left : room.x + room.w - width, y - frame);
    }

    public static void AcceptText(bool on)
    {
        if (open is null)
            return;
        if (on)
            SDL_StartTextInput(open.handle);
        else
            SDL_StopTextInput(open.handle);
    }

    public void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Take(e);
    }

    /// <summary>Copies the places that changed to the screen.</summary>
    public void Show(IReadOnlyList<SKRectI> places)
    {
        if (places.Count == 0 && !needsAll || Application.IsPaused)
            return;
        var picture = Stage.Picture;
        var surface = SDL_GetWindowSurface(handle);
        // The least picture needs some room: a window squeezed to a line shows nothing.
        if (surface is null || surface->w < picture.Width || surface->h < picture.Height)
            return;
        var source = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, picture.GetPixels(), picture.RowBytes);
        if (needsAll)
        {
            var place = new SDL_Rect { x = corner.x, y = corner.y };
            SDL_FillSurfaceRect(surface, null, 0);
            SDL_BlitSurface(source, null, surface, &place);
            SDL_UpdateWindowSurface(handle);
        }
        else
        {
            var changed = stackalloc SDL_Rect[places.Count];
            for (var i = 0; i < places.Count; i++)
            {
                var place = new SDL_Rect { x = places[i].Left, y = places[i].Top, w = places[i].Width, h = places[i].Height };
                changed[i] = place with { x = place.x + corner.x, y = place.y + corner.y };
                SDL_BlitSurface(source, &place, surface, changed + i);
            }

            SDL_UpdateWindowSurfaceRects(handle, changed, places.Count);
        }

        needsAll = false;
        SDL_DestroySurface(source);
    }

    /// <summary>What the desktop shows for the window in its lists.</summary>
    public static void SetIcon(Sprite icon)
    {
        const int size = 128;
        if (open is null)
            return;
        using var drawn = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Premul));
        icon.Paint(drawn.Canvas, new Vector2(size));
        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        drawn.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, 0, 0);
        var surface = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, picture.GetPixels(), picture.RowBytes);
        SDL_SetWindowIcon(open.handle, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Ends a <see cref="Rest"/>, from any thread.</summary>
    public static void Wake()
    {
        if (open is null)
            return;
        var wake = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&wake);
    }

    /// <summary>Sleeps until the time is over or the player does something.</summary>
    public void Rest(double milliseconds)
    {
        var end = Stopwatch.GetTimestamp() + (long)(milliseconds * Stopwatch.Frequency / 1000);
        SDL_Event e;
        while ((int)Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), end).TotalMilliseconds is > 0 and var left && SDL_WaitEventTimeout(&e, left))
        {
            Take(e);
            // A mere movement can wait for its frame; a press cannot.
            if (e.Type is not (SDL_EventType.SDL_EVENT_MOUSE_MOTION or SDL_EventType.SDL_EVENT_FINGER_MOTION))
                return;
        }
    }

    public void Dispose()
    {
        open = null;
        Speaker.Close();
        SDL_DestroyWindow(handle);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    void Take(SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Application.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                TakeSize();
                needsAll = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                Application.SetPaused(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                Application.SetPaused(false);
                break;
            // Whatever is let go from now on happens in another window.
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Input.Lose();
                break;
            // A finger on the screen comes as the mouse too.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Move(ToScreen(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == 1:
                Input.Press(ToScreen(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == 1:
                Input.Release(ToScreen(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Wheel(ToScreen(e.wheel.mouse_x, e.wheel.mouse_y), new Vector2(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(e.key.key) is { } key:
                Input.Press(new KeyPress(key, (e.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, (e.key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0));
                break;
        }
    }

    // Many desktops are lower than the window that was asked for.
    void FitDesktop(int width, int height)
    {
        SDL_Rect room;
        int top = 0, bottom = 0;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(handle), &room))
            return;
        SDL_GetWindowBordersSize(handle, &top, null, &bottom, null);
        var highest = room.h - top - bottom;
        if (height <= highest)
            return;
        SDL_SetWindowSize(handle, width * highest / height, highest);
        SDL_SetWindowPosition(handle, room.x + (room.w - width * highest / height) / 2, room.y + top);
    }

    void TakeSize()
    {
        int width, height;
        if (!SDL_GetWindowSizeInPixels(handle, &width, &height))
            return;
        var size = new Vector2(MathF.Round(Math.Min(width, height * Widest)), MathF.Round(Math.Min(height, width / Narrowest)));
        corner = new SDL_Point { x = (width - (int)size.X) / 2, y = (height - (int)size.Y) / 2 };
        Application.ScreenSize = size;
    }

    Vector2 ToScreen(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(handle);
        return new Vector2(x * density - corner.x, Application.ScreenSize.Y + corner.y - y * density);
    }

    static Key? KeyOf(SDL_Keycode code) => code switch
    {
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Return,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_ESCAPE => Key.Escape,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        _ => null,
    };
}
