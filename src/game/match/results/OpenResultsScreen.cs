/// <summary>A match is over: shows who won what.</summary>
public readonly record struct OpenResultsScreen(
    GameModel Model, IReadOnlyList<ParticipantSummaryModel> Standings, LevelProgressionModel? LevelProgression, PushMode PushMode) : IScreenSort;
