namespace Game.Tutorial;

/// <summary>Interrupts the practice match and takes its current step back; every further one takes back the step before.</summary>
public readonly record struct TutorialStepBackEvent : ISystemEvent;

/// <summary>Goes on from where the steps back have led.</summary>
public readonly record struct TutorialResumeEvent : ISystemEvent;

public enum CommandExecutionState : byte
{
    PreStarted,
    InProgress,
}

/// <summary>Whether the practice match is at work, or between two steps.</summary>
public readonly record struct CommandExecutionStateChangedEvent(CommandExecutionState State) : ISystemEvent;

/// <summary>Runs commands one after the other, and can take them back.</summary>
/// <param name="remember">Answers how to come back to how everything stands now.</param>
public sealed class TutorialExecutor(IReadOnlyList<Func<CancellationToken, Task>> commands, Func<Action> remember)
{
    // One way back for each command that has begun.
    readonly Stack<Action> undo = new();
    readonly Latest current = new();
    bool isPaused;

    public async Task Execute(CancellationToken token)
    {
        using var ended = token.Register(current.Stop);
        while (undo.Count < commands.Count)
        {
            await Wait.Until(() => !isPaused, token);
            var command = commands[undo.Count];
            undo.Push(remember());
            try
            {
                Mediator.Raise(new CommandExecutionStateChangedEvent(CommandExecutionState.InProgress));
                await command(current.Start());
            }
            catch (OperationCanceledException) when (isPaused && !token.IsCancellationRequested)
            {
            }
            finally
            {
                Mediator.Raise(new CommandExecutionStateChangedEvent(CommandExecutionState.PreStarted));
            }

            if (isPaused)
                UndoLast();
        }

        current.Stop();
    }

    public void StepBack()
    {
        if (isPaused)
            UndoLast();
        else if (current.IsRunning)
        {
            isPaused = true;
            current.Stop();
        }
    }

    public void Resume() => isPaused = false;

    void UndoLast()
    {
        if (undo.TryPop(out var takeBack))
            takeBack();
    }
}
