namespace Engine;

public enum Key
{
    Return,
    Tab,
    Escape,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    A,
    C,
    V,
    X,
}

public readonly record struct KeyPress(Key Key, bool Shift = false, bool Control = false);

/// <summary>A component that can hold the keyboard; see <see cref="Input.Focused"/>.</summary>
public interface IKeys
{
    void Typed(string text);

    void Pressed(KeyPress press);

    void FocusLost();
}
