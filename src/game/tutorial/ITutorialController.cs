namespace Game.Tutorial;

public interface ITutorialController
{
    /// <summary>Stands ready to run.</summary>
    bool IsTutorialWarmedUp(IdTutorial id);

    /// <summary>Ends with the tutorial; at once when it cannot run, or another one does.</summary>
    Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token);

    /// <summary>Makes a tutorial ready to run; false when it is over, locked or not there.</summary>
    Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token = default);
}
