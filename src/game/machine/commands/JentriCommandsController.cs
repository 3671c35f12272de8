namespace Game.JentriControls;

/// <summary>
/// Steers the claw over the match's channel. The machine works in order, so each command is sent only when the one before
/// it is answered. What waits behind one that is lost, or answered late, is no longer what the player wants: only a stop still
/// goes out, and never an old drop. Serves one visit to a machine; after <see cref="Halt"/> nothing is sent any more.
/// </summary>
/// <param name="hasGrabs">Whether the player may grab once more.</param>
public sealed class JentriCommandsController(SocketIoControllerWithStreamDirect socket, Func<bool> hasGrabs) : IJentriCommands
{
    public const string LeftCommand = "left";
    public const string RightCommand = "right";
    public const string ForwardCommand = "forward";
    public const string BackCommand = "back";
    public const string CatchCommand = "catch";
    public const string StopCommand = "stop";

    const double SecondsBetweenStarts = 1, LongestSilence = 2;

    readonly Queue<string> queue = [];
    readonly CancellationTokenSource halted = new();
    bool isSending;

    // Counts grabs: a start that is still asked for when the next one begins is no longer wanted.
    int grab;

    /// <summary>A command was accepted; it may have to wait for its turn.</summary>
    public event Action<string>? OnCommandSent;

    public event Action<string, bool>? OnCommandResult;

    /// <summary>True when an answer is overdue, false when it has come after all or never will.</summary>
    public event Action<bool>? OnSilence;

    /// <summary>An overdue answer has not come: the line is dead, whatever it looks like.</summary>
    public event Action? OnLineLost;

    /// <summary>The claw can be steered from now on.</summary>
    public event Action? OnGrabOpened;

    /// <summary>A grab is open on the machine.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The claw is on its way down or up, and hears nothing before the round has ended.</summary>
    public bool IsDropping { get; private set; }

    public void MoveLeft() => SendActionCommand(LeftCommand);

    public void MoveRight() => SendActionCommand(RightCommand);

    public void MoveForward() => SendActionCommand(ForwardCommand);

    public void MoveBack() => SendActionCommand(BackCommand);

    public void Catch() => SendActionCommand(CatchCommand);

    public void Stop() => SendActionCommand(StopCommand);

    /// <summary>Opens a grab; one that is open already only gives the controls back.</summary>
    public void SendStart()
    {
        if (halted.IsCancellationRequested || IsDropping)
            return;
        if (IsReady)
            OnGrabOpened?.Invoke();
        else
            OpenGrabAsync(++grab).Forget();
    }

    /// <summary>The round is over: opens the next grab.</summary>
    public void RestartRound()
    {
        IsReady = IsDropping = false;
        SendStart();
    }

    /// <summary>The player comes back to a machine on which his grab is open.</summary>
    public void MarkRunning()
    {
        grab++;
        IsDropping = false;
        IsReady = !halted.IsCancellationRequested;
    }

    public void Halt()
    {
        halted.Cancel();
        IsReady = false;
        GiveUp(_ => true);
        IsDropping = false;
    }

    void SendActionCommand(string command)
    {
        if (halted.IsCancellationRequested)
            return;
        // Told first: what cannot be sent fails before the call returns.
        IsDropping |= command == CatchCommand;
        OnCommandSent?.Invoke(command);
        queue.Enqueue(command);
        if (!isSending)
            SendQueuedAsync().Forget();
    }

    async Task SendQueuedAsync()
    {
        isSending = true;
        try
        {
            while (queue.TryDequeue(out var command))
            {
                var sent = Clock.Now;
                var answer = await SendAsync(command);
                Report(command, answer is { HasError: false });
                if (answer is null || Clock.Now - sent > LongestSilence)
                    GiveUp(waiting => waiting != StopCommand);
            }
        }
        finally
        {
            isSending = false;
        }
    }

    void GiveUp(Predicate<string> isMeant)
    {
        for (var left = queue.Count; left > 0; left--)
        {
            var command = queue.Dequeue();
            if (isMeant(command))
                Report(command, false);
            else
                queue.Enqueue(command);
        }
    }

    void Report(string command, bool isDone)
    {
        if (command == CatchCommand && !isDone)
            IsDropping = false;
        OnCommandResult?.Invoke(command, isDone);
    }

    /// <summary>Null without an answer.</summary>
    async Task<MachineOkResponseDto?> SendAsync(string command)
    {
        try
        {
            var answer = await AskAsync(SocketEventNames.MachineControl, new MoveRequestDto("control", new(command)));
            if (answer is null)
                Debug.LogWarning($"machine:control ({command}) got no ack (socket not connected)");
            else if (answer.HasError)
                Debug.LogWarning($"machine:control ({command}) error: {answer.Error}");
            return answer;
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"machine:control ({command}) failed: {failure.Message}");
            return null;
        }
    }

    async Task<MachineOkResponseDto?> AskAsync(string name, params object[] data)
    {
        using var answered = CancellationTokenSource.CreateLinkedTokenSource(halted.Token);
        var isOverdue = false;
        TellOfSilenceAsync().Forget();
        MachineOkResponseDto? answer = null;
        try
        {
            return answer = await socket.EmitWithAck<MachineOkResponseDto>(name, data);
        }
        finally
        {
            answered.Cancel();
            if (isOverdue && !halted.IsCancellationRequested)
            {
                OnSilence?.Invoke(false);
                if (answer is null)
                    OnLineLost?.Invoke();
            }
        }

        async Task TellOfSilenceAsync()
        {
            await Wait.RealSeconds(LongestSilence, answered.Token);
            isOverdue = true;
            OnSilence?.Invoke(true);
        }
    }

    /// <summary>Asks until a grab is open or none is left: neither a lost connection nor a refusal may leave the player with dead buttons.</summary>
    async Task OpenGrabAsync(int thisGrab)
    {
        while (thisGrab == grab)
        {
            var answer = await AskAsync(SocketEventNames.MachineStart);
            if (thisGrab != grab || halted.IsCancellationRequested)
                return;
            if (answer is { HasError: false })
            {
                IsReady = true;
                OnGrabOpened?.Invoke();
                return;
            }

            if (answer is null)
            {
                Debug.LogWarning("machine:start got no ack (socket not connected)");
            }
            else
            {
                Debug.Log("machine:control (start) error: " + answer.Error);
                // No fault: after the last grab there is none to open.
                if (!hasGrabs())
                    return;
            }

            await Wait.RealSeconds(SecondsBetweenStarts, halted.Token);
        }
    }
}
