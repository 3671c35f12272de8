namespace Game.Platform;

/// <summary>For now whoever chooses this way comes in as a guest.</summary>
public sealed class FacebookAuth() : AnonymousAuth("Facebook");
