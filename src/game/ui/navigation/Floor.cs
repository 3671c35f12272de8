namespace FenloLib.NavigationLayer;

/// <summary>What belongs together among the open screens. A higher floor covers the lower ones, whatever opens on those.</summary>
public enum Floor
{
    /// <summary>The home screen and all that it leads to, the results of a match too.</summary>
    Home,

    /// <summary>A match, from its lobby to its end.</summary>
    Match,

    SignIn,

    /// <summary>What the player is told or asked, wherever he is.</summary>
    Dialogs,
}
