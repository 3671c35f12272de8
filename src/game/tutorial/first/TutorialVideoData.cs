namespace Game.Tutorial;

/// <summary>The recorded match, on this computer.</summary>
public sealed record TutorialVideoData(string Path);
