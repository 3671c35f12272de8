namespace Game.Tutorial;

/// <summary>How a step has ended, which decides what comes next.</summary>
public enum TutorialFlowResult
{
    Success,

    /// <summary>The player wants none of it.</summary>
    Skip,

    /// <summary>The tutorial counts as finished, though more may follow.</summary>
    CompleteTutorial,
    Fail,
}

/// <summary>One screen of a tutorial. Made for one use; it fades in and out by itself.</summary>
public abstract class ATutorialStep : Component
{
    const float FadeSeconds = 0.4f;

    CanvasGroup group = null!;

    /// <summary>What the steps of a run tell each other.</summary>
    public TutorialContextProvider TutorialContext { get; set; } = null!;

    /// <summary>Fills the screen before it is seen.</summary>
    public virtual void Prepare()
    {
    }

    public abstract Task<TutorialFlowResult> ExecuteAsync(CancellationToken token);

    public async Task ShowAsync(CancellationToken token)
    {
        group.Interactable = false;
        await group.FadeTo(1, FadeSeconds, new() { RealTime = true }).End(token);
        group.Interactable = true;
    }

    /// <summary>It is still seen, but over.</summary>
    public void Rest() => group.Interactable = false;

    public Task HideAsync()
    {
        Rest();
        return group.FadeTo(0, FadeSeconds, new() { RealTime = true }).End();
    }

    /// <summary>An empty screen, not yet seen.</summary>
    protected static T New<T>()
        where T : ATutorialStep, new()
    {
        var step = new SceneObject(typeof(T).Name).Add<T>();
        step.Transform.FillParent();
        step.group = step.Object.Add<CanvasGroup>(group => group.Alpha = 0);
        return step;
    }
}
