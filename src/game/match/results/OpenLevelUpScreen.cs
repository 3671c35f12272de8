/// <summary>A match has lifted the player to a new level.</summary>
/// <param name="OnOpenCallback">Runs when the new level is seen, or when it cannot be shown.</param>
public readonly record struct OpenLevelUpScreen(LevelProgressionModel? LevelProgression, Action? OnOpenCallback, PushMode PushMode) : IScreenSort;
