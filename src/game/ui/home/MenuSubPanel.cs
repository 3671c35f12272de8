using FenloLib.NavigationLayer;

namespace Game.MainMenu;

public abstract class MenuSubPanel : GenericPopup, IMenuSubPanel
{
    const float Timing = 0.4f;

    public abstract int Priority { get; }

    public abstract string Icon { get; }

    public abstract string TitleLocale { get; }

    public virtual async Task OnShow()
    {
        await ShowGenericPanel(false, Timing);
        NavigationManager.PopupWasShown(this);
    }

    public virtual async Task OnClose()
    {
        await CloseGenericPanel(false, Timing);
        NavigationManager.PopupWasClosed(this);
    }
}
