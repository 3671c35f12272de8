// Messages that open a screen. Those that carry a type of a feature stand in that feature's folder.

public readonly record struct OpenProfile(PushMode PushMode) : IScreenSort;

public readonly record struct OpenEditProfile(PushMode PushMode) : IScreenSort;

public readonly record struct OpenReplayPanel(IReadOnlyList<string> ReplaysUrls, PushMode PushMode) : IScreenSort;
