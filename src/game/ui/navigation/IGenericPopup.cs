using Engine;

namespace FenloLib.NavigationLayer;

/// <summary>A screen or popup as the stack sees it.</summary>
public interface IGenericPopup
{
    bool IsOpen { get; }

    /// <summary>Names the screen in analytics and logs, and picks its remote pictures.</summary>
    string BusinessName { get; }

    /// <summary>The stack's key: two screens of one name count as the same.</summary>
    string Name { get; }

    Canvas Canvas { get; }

    PopupAnimations ShowAnimation { get; }

    PopupAnimations HideAnimation { get; }

    void Initialise();

    void InvokeSound(bool show);

    void PlacedOnTop();

    Task ShowGenericPanel(bool now, float timing);

    Task CloseGenericPanel(bool now, float timing);
}
