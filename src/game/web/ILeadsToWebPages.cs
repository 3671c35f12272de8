namespace Game.Web;

/// <summary>Marks a screen from which players open web pages: while it is open, the browser stands ready.</summary>
public interface ILeadsToWebPages;

public sealed class WebPageReadiness(INavigationManager screens, IWebBrowser browser) : IOnStart, IDisposable
{
    readonly Dictionary<IGenericPopup, IDisposable> open = [];

    public void Start()
    {
        screens.OnPopupShown += Keep;
        screens.OnPopupHidden += LetGo;
    }

    public void Dispose()
    {
        screens.OnPopupShown -= Keep;
        screens.OnPopupHidden -= LetGo;
    }

    void Keep(IGenericPopup screen)
    {
        if (screen is ILeadsToWebPages && !open.ContainsKey(screen))
            open[screen] = browser.KeepReady();
    }

    void LetGo(IGenericPopup screen)
    {
        if (open.Remove(screen, out var readiness))
            readiness.Dispose();
    }
}
