namespace Game.Tutorial;

/// <param name="GoesOnAfter">The result that leads to the next step; any other one ends the tutorial.</param>
public sealed record TutorialFlowStep(Template<ATutorialStep> Step, TutorialFlowResult? GoesOnAfter = null);

/// <summary>The steps of a tutorial, in their order.</summary>
public sealed record TutorialFlow(IdTutorial TutorialId, params IReadOnlyList<TutorialFlowStep> Steps)
{
    /// <summary>Whether this computer can show it.</summary>
    public Func<bool> IsPossible { get; init; } = () => true;
}
