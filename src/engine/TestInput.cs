using System.Numerics;

namespace Engine;

/// <summary>The player's hand in tests and in the automatic player: goes through the same hit test as a real one.</summary>
public static class TestInput
{
    public static void Press(Vector2 screen) => Input.Press(screen);

    public static void Press(Component on) => Press(CenterOf(on));

    public static void Move(Vector2 screen) => Input.Move(screen);

    public static void Release(Vector2 screen) => Input.Release(screen);

    public static void Release() => Input.Release(Input.Position);

    /// <summary>Press and release, with the frames that they take.</summary>
    public static void Tap(Vector2 screen)
    {
        Press(screen);
        Loop.Step();
        Release(screen);
        Loop.Step();
    }

    public static void Tap(Component on) => Tap(CenterOf(on));

    /// <summary>Whether a tap on the middle of it would meet it or something in it. Outside the window there is nothing to tap.</summary>
    public static bool Reaches(Component on)
    {
        var middle = CenterOf(on);
        var met = middle == Vector2.Clamp(middle, Vector2.Zero, Application.ScreenSize) ? Stage.Hit(middle)?.Object : null;
        while (met is not null && met != on.Object)
            met = met.Parent;
        return met is not null;
    }

    public static void Type(string text) => Input.Type(text);

    public static void Press(Key key, bool shift = false, bool control = false) => Input.Press(new KeyPress(key, shift, control));

    public static void Wheel(Vector2 screen, Vector2 turn) => Input.Wheel(screen, turn);

    /// <summary>Minimises the window, or brings it back.</summary>
    public static void Minimise(bool minimised) => Application.SetPaused(minimised);

    public static Vector2 CenterOf(Component component)
    {
        var center = component.Transform.Rect.Center;
        var place = component.Transform.ToWorld(new Vector3(center, 0));
        return new Vector2(place.X, place.Y);
    }
}
