namespace FenloLib.NavigationLayer;

/// <summary>The usual ways for a screen to behave; a layout starts from one of them.</summary>
public enum PopupKind
{
    /// <summary>A full screen with the header: slides in from the right.</summary>
    Page,

    /// <summary>A small popup over the blurred screen: grows in.</summary>
    Dialog,

    /// <summary>A tall form or list over the blurred screen: slides up.</summary>
    Sheet,

    /// <summary>A whole-screen stage: fades, without a sound.</summary>
    Cover,

    /// <summary>One that animates itself.</summary>
    Bare,
}
