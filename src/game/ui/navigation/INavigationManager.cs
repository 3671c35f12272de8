namespace FenloLib.NavigationLayer;

/// <summary>The one stack of open screens and popups. Main loop only.</summary>
public interface INavigationManager
{
    /// <summary>A screen became, or still is, the top one.</summary>
    event Action<IGenericPopup>? OnPopupShown;

    /// <summary>A screen has gone, its animation included.</summary>
    event Action<IGenericPopup>? OnPopupHidden;

    /// <summary>Opens a screen; one that is open already comes back to the top, and those above it close.</summary>
    Task PushAsync(IGenericPopup screen, PushMode mode, bool instant);

    Task CloseAsync(IGenericPopup screen, bool instant);

    /// <summary>Closes the top screen, also when it is the last one.</summary>
    Task OnBackPressed();

    /// <summary>Keeps the top screen and closes all others at once.</summary>
    Task CloseAllButFirst();

    void PopupWasShown(IGenericPopup screen);

    void PopupWasClosed(IGenericPopup screen);
}
