namespace Game.Tutorial;

/// <summary>The back end hears that the tutorial is over; what the player has won is his from then on.</summary>
public sealed record TutorialEnd(Task Told);
