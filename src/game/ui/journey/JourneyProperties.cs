namespace Game.MainMenu;

/// <summary>A way for players to get on: a button on the journey panel, and the screen that it opens.</summary>
public sealed record JourneyProperties(Template<AJourneyButton> Button, Template<AJourneyPanel> Panel);
