namespace Game.MainMenu;

/// <summary>One of the panels between which the home screen switches.</summary>
public interface IMenuSubPanel : IGenericPopup
{
    /// <summary>Its place from left to right.</summary>
    int Priority { get; }

    /// <summary>The drawing on its key of the bottom bar.</summary>
    string Icon { get; }

    /// <summary>The key of its title's text.</summary>
    string TitleLocale { get; }

    Task OnShow();

    Task OnClose();

    void ChangeInDirection(PopupAnimations direction);

    void ChangeOutDirection(PopupAnimations direction);
}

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
