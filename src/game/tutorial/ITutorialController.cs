namespace Game.Tutorial;

public interface ITutorialController
{
    /// <summary>Also while one waits for its turn.</summary>
    bool IsTutorialRunning { get; }

    IdTutorial? ActiveTutorialId { get; }

    /// <summary>Makes a tutorial ready to run; false when it is over, locked or not there, or when the token ends first.</summary>
    Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token = default);

    /// <summary>Stands ready to run.</summary>
    bool IsTutorialWarmedUp(IdTutorial id);

    /// <summary>Ends with the tutorial; at once when it cannot run. One that is asked for while another runs comes after it.</summary>
    /// <param name="pushMode">Behind opens it also while something covers the home screen; else it waits until that is seen.</param>
    Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token);

    /// <summary>Plays a tutorial for its own sake: the back end hears nothing of it, and nobody waits.</summary>
    void ForceStartTutorialNoWait(IdTutorial id, PushMode pushMode, CancellationToken token = default);

    /// <summary>Lets a step open another screen over the tutorial, and brings the tutorial back to the front afterwards.</summary>
    Task BringToFront(Func<Task> afterwards);

    void StopTutorial();
}
