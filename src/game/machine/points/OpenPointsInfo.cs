/// <summary>Shows what a ball of each colour is worth in a game.</summary>
public readonly record struct OpenPointsInfo(PushMode PushMode, IReadOnlyDictionary<BallColor, int> Values) : IScreenSort;
