namespace Game.MainMenu;

/// <summary>The screen of a journey.</summary>
public abstract class AJourneyPanel : ScreenView
{
    /// <summary>Once, before the first opening.</summary>
    public abstract void InitialiseJourney();

    public abstract void OpenFromButton();
}
