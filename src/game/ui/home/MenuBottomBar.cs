namespace Game.MainMenu;

/// <summary>A key for each panel of the home screen. A tap asks for the panel; whoever asks, the bar follows.</summary>
public sealed partial class MenuBottomBar : Component
{
    readonly List<Type> types = [];
    readonly HashSet<Type> notifications = [];
    IReadOnlyList<IMenuSubPanel> panels = [];
    Deck deck = null!;

    /// <param name="panels">From left to right.</param>
    public void Initialise(IReadOnlyList<IMenuSubPanel> panels)
    {
        this.panels = panels;
        deck = Build.Deck(Object, [.. panels.Select(panel => (panel.Icon, LocalizationService.Get(panel.TitleLocale)))]);
        foreach (var (panel, key) in panels.Zip(deck.Keys))
        {
            key.Title.Says(panel.TitleLocale);
            var type = panel.GetType();
            types.Add(type);
            key.Button.Clicked += () => OnShowPanel(type);
        }
    }

    /// <summary>Calls for attention; the panel that is open needs none.</summary>
    public void SetNotification(Type panelType, bool show)
    {
        if (show)
            notifications.Add(panelType);
        else
            notifications.Remove(panelType);
        UpdateNotificationDots();
    }

    protected override void OnCreate()
    {
        this.Listen<OpenMenuScreen>(OpenMenuScreen);
    }

    void OnShowPanel(Type panelType)
    {
        EnableButtons(false);
        try
        {
            Mediator.Raise(new OpenMenuScreen(PushMode.InFront, panelType, () => EnableButtons(true)));
        }
        catch (Exception)
        {
            // Somebody who heard of it before the home screen failed: it will never answer.
            EnableButtons(true);
            throw;
        }
    }

    void EnableButtons(bool enabled) => keys.Interactable = enabled;

    void OpenMenuScreen(OpenMenuScreen message)
    {
        if (types.IndexOf(message.PopupType) is var index and >= 0)
            deck.Choose(index);
        UpdateNotificationDots();
    }

    void UpdateNotificationDots()
    {
        for (var i = 0; i < types.Count; i++)
            deck.Keys[i].Dot.Object.IsActive = i != deck.Chosen && notifications.Contains(types[i]);
    }
}
