namespace Game.Platform;

/// <summary>The phone's way back to the game while a page lies over it.</summary>
public static class BackToGameCard
{
    const int AboveAllScreens = 999;

    static SceneObject? card;

    /// <param name="back">Called once, when the player taps it.</param>
    public static void Show(Action back)
    {
        Hide();
        card = PhoneDialog.Build(LocalizationService.Get(LocKeys.Device.BrowserTitle), LocalizationService.Get(LocKeys.Device.BrowserText), [LocalizationService.Get(LocKeys.Device.BrowserBack)], choice =>
        {
            if (choice is null)
                return;
            Hide();
            back();
        }, AboveAllScreens);
        Scene.Active.Add(card);
    }

    public static void Hide()
    {
        card?.Destroy();
        card = null;
    }
}
