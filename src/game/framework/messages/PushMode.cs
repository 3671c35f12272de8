namespace FenloLib.NavigationLayer;

public enum PushMode
{
    /// <summary>On top, with its animation.</summary>
    InFront = 0,

    /// <summary>Directly under the current top, visible at once.</summary>
    Behind = 1,
}
