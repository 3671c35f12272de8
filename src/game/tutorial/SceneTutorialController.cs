/*
 * A request to run goes through RunInTurn, which waits for its turn, has the start accepted by the
 * back end unless the run is untold, and hands over to RunAsync. That opens the popup and lets
 * ExecuteFlow play the steps one after another. The caller's token, the sign-out, the popup's
 * closing and StopTutorial all end up in the one token that run gives out. What is remembered
 * about tutorials belongs to a session, and EndSession empties it for the next player.
 */
namespace Game.Tutorial;

/// <summary>
/// Shows the tutorials, one at a time, and tells the back end how far the player is. A tutorial ends with its player and with
/// its popup, whoever closes that. One that has ended, however it did, or whose begin could not be told, does not begin again before the next sign-in.
/// </summary>
public sealed partial class SceneTutorialController : GenericPopup, ITutorialController
{
    [Inject] readonly ITutorialResource tutorialResource = null!;
    [Inject] readonly IPlayerModel playerModel = null!;
    [Inject] readonly IPopupController popupController = null!;

    readonly Latest run = new();
    /// <summary>
    /// An id is warm once the back end has accepted its start, and moves to ended when it begins to
    /// run. A refused start goes straight to ended.
    /// </summary>
    readonly HashSet<IdTutorial> warm = [], ended = [];
    AsyncLock turns = new();
    CancellationTokenSource session = new();
    /// <summary>
    /// True while a step has another screen open through BringToFront; a close in that time does
    /// not stop the run.
    /// </summary>
    bool isAway;

    // Running, or waiting for its turn.
    int wanted;

    public override string BusinessName => "Tutorial";

    public bool IsTutorialRunning => wanted > 0;

    /// <summary>
    /// Set only while RunAsync is at work, so it stays null while a tutorial waits for its turn or
    /// for the home screen.
    /// </summary>
    public IdTutorial? ActiveTutorialId { get; private set; }

    internal IReadOnlyList<TutorialFlow> Flows { get; set; } = [];

    public bool IsTutorialWarmedUp(IdTutorial id) => warm.Contains(id);

    /// <summary>
    /// Tells the back end of the start once; later calls are answered from warm. A cancelled call
    /// changes neither set, so the tutorial can be asked for again.
    /// </summary>
    public async Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token)
    {
        if (!CanRun(id))
            return false;
        if (warm.Contains(id))
            return true;
        // Taken before the await, because EndSession puts a new session in the field, whose token
        // would not show that the player has gone.
        var player = session.Token;
        var isAccepted = await UpdateTutorialStatus(id, TutorialStatusConst.TUTORIAL_STATUS_STARTED, token);
        // Whoever has stopped waiting must not be surprised by it later, least of all another player.
        if (token.IsCancellationRequested || player.IsCancellationRequested)
            return false;
        (isAccepted ? warm : ended).Add(id);
        return isAccepted;
    }

    public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token) => RunInTurn(id, pushMode, isTold: true, token);

    public void ForceStartTutorialNoWait(IdTutorial id, PushMode pushMode, CancellationToken token) => RunInTurn(id, pushMode, isTold: false, token).Forget();

    async Task RunInTurn(IdTutorial id, PushMode pushMode, bool isTold, CancellationToken token)
    {
        if (!CanRun(id))
            return;
        // The session, the popup's life and the caller each can end the wait as well as the run.
        using var limits = CancellationTokenSource.CreateLinkedTokenSource(session.Token, Object.Destroyed, token);
        wanted++;
        try
        {
            using var turn = await turns.Enter(limits.Token);
            // Asked again after the wait, as things may have changed. When CashFTUE is asked for
            // twice, the first run puts it in ended, and the second request stops here.
            if (!(isTold ? await TryPrewarmTutorial(id, limits.Token) : CanRun(id)))
                return;
            // It explains the home screen, so it waits for that.
            if (pushMode == PushMode.InFront)
                await Wait.Until(() => NavigationManager.Top is MenuRotator, limits.Token);
            await RunAsync(id, isTold, limits.Token);
        }
        catch (OperationCanceledException) when (limits.IsCancellationRequested)
        {
        }
        finally
        {
            wanted--;
        }
    }

    public async Task BringToFront(Func<Task> afterwards)
    {
        // Has to be set before the other screen opens, or the closing of this popup would stop the
        // run. If the callback throws, the popup is not opened again, but the flag is still reset.
        isAway = true;
        try
        {
            await afterwards();
            await OpenAsync();
        }
        finally
        {
            isAway = false;
        }
    }

    public void StopTutorial() => run.Stop();

    protected override void OnReady()
    {
        OnAfterClose += OnClosed;
        this.Listen<UserLoggedOut>(_ => EndSession());
        Object.Destroyed.Register(session.Cancel);
    }

    void OnClosed()
    {
        if (!isAway)
            run.Stop();
    }

    void EndSession()
    {
        // The old session is cancelled before it is replaced, since those who wait hold its token.
        // The new lock lets the next player's tutorials start without waiting for a turn that is
        // still being given back.
        session.Cancel();
        (session, turns) = (new(), new());
        warm.Clear();
        ended.Clear();
        run.Stop();
    }

    async Task RunAsync(IdTutorial id, bool isTold, CancellationToken limit)
    {
        // Marked as ended before anything is shown, so neither a failure nor a cancellation lets
        // it begin again in this session.
        warm.Remove(id);
        ended.Add(id);
        ActiveTutorialId = id;
        // Start comes before the registration: if the limit has already ended, Register calls Stop
        // at once, and that must hit this run.
        var token = run.Start();
        using var stopped = limit.Register(run.Stop);
        try
        {
            await OpenAsync();
            // CanRun has found a flow with this id, so First has one to return.
            await ExecuteFlow(Flows.First(flow => flow.TutorialId == id), isTold, token);
        }
        catch (Exception failure)
        {
            // The token decides, not the type of the exception: whatever is thrown after a stop
            // counts as cancelled.
            if (token.IsCancellationRequested)
                Debug.Log($"[SceneTutorialController] Tutorial {id} was cancelled");
            else
                Debug.LogError($"[SceneTutorialController] Tutorial {id} failed: {failure}");
        }
        finally
        {
            ActiveTutorialId = null;
            if (IsAlive)
                await NavigationManager.CloseAsync(this, instant: true);
        }
    }

    /// <summary>
    /// Plays the steps in order. Each names the result after which the next one comes; any other
    /// result takes the step away and ends the flow.
    /// </summary>
    async Task ExecuteFlow(TutorialFlow flow, bool isTold, CancellationToken token)
    {
        // One context for all steps of a run, through which an earlier step can leave something
        // for a later one.
        var context = new TutorialContextProvider();
        ATutorialStep? step = null;
        try
        {
            foreach (var (template, goesOnAfter) in flow.Steps)
            {
                var before = step;
                step = PoolManager.InstantiatePooledObject(template, holder);
                step.Transform.FillParent();
                step.TutorialContext = context;
                var result = await ExecuteStep(step, before, token);
                // Whoever has had enough need not wait for the back end.
                if (result != goesOnAfter)
                    await LeaveAsync(step);
                // When the video step of the first match returns CompleteTutorial, "finished" is
                // told, and as that is also its goesOnAfter, the reward step follows. Skip tells
                // "skipped" and ends the flow. Other results tell nothing.
                var status = result switch
                {
                    TutorialFlowResult.CompleteTutorial => TutorialStatusConst.TUTORIAL_STATUS_FINISHED,
                    TutorialFlowResult.Skip => TutorialStatusConst.TUTORIAL_STATUS_SKIPPED,
                    _ => null,
                };
                // The call starts here and is not awaited; its task lies in the context, where a
                // later step can find it.
                if (isTold && status is not null)
                    context.Set(new TutorialEnd(TellEndAsync(flow.TutorialId, status, hasWon: result == goesOnAfter)));
                // A step that threw an exception comes here as Fail too, so the player then gets
                // the same message.
                if (result == TutorialFlowResult.Fail && flow.TutorialId == IdTutorial.FTUETutorial)
                    Tell(LocKeys.Tutorial.MatchLost);
                if (result != goesOnAfter)
                    return;
            }
        }
        finally
        {
            // Clears the last step and those whose hiding was cut short. The copy is needed
            // because destroying a child can change the list being walked.
            foreach (var left in holder.Children.ToArray())
                left.Object.Destroy();
        }
    }

    /// <summary>Nobody waits for it; but who has won something that does not come learns so.</summary>
    async Task TellEndAsync(IdTutorial id, string status, bool hasWon)
    {
        // The session's token, not the run's: closing the tutorial must not break off the report
        // of its end, but signing out does.
        var player = session.Token;
        // A skipped tutorial has won nothing, so its failed report stays silent.
        if (!await UpdateTutorialStatus(id, status, player) && hasWon && !player.IsCancellationRequested)
            Tell(id == IdTutorial.FTUETutorial ? LocKeys.Tutorial.PrizeLost : LocKeys.Tutorial.BoosterLost);
    }

    void Tell(string key) => popupController.ShowInfo(LocalizationService.Get(key), null, null).Forget();

    /// <param name="before">Stays until this one covers it.</param>
    static async Task<TutorialFlowResult> ExecuteStep(ATutorialStep step, ATutorialStep? before, CancellationToken token)
    {
        // A failure becomes Fail, so the flow ends in its usual way. After a cancellation the
        // exception goes on to RunAsync instead.
        try
        {
            step.Prepare();
            await step.ShowAsync(token);
            if (before is not null)
                LeaveAsync(before).Forget();
            return await step.ExecuteAsync(token);
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogError($"[SceneTutorialController] Step {step.Name} failed: {failure}");
            return TutorialFlowResult.Fail;
        }
        finally
        {
            step.Rest();
        }
    }

    static async Task LeaveAsync(ATutorialStep step)
    {
        await step.HideAsync();
        step.Object.Destroy();
    }

    // The profile is as it was loaded: what has ended since is remembered here.
    bool CanRun(IdTutorial id) =>
        !ended.Contains(id) && !playerModel.Ftue.IsLocked(id) && !playerModel.Ftue.IsCompleteOrSkipped(id) && Flows.Any(flow => flow.TutorialId == id && flow.IsPossible());

    /// <summary>
    /// Turns every failure, a cancellation included, into false; callers have to look at their
    /// tokens to tell a refusal from a stop.
    /// </summary>
    async Task<bool> UpdateTutorialStatus(IdTutorial id, string status, CancellationToken token)
    {
        try
        {
            // InvalidTutorialStatus counts as success for "finished" and "skipped", but not for
            // "started": there it is a refusal, and TryPrewarmTutorial puts the id in ended.
            var answer = await ShortWait.For(limit => tutorialResource.UpdateTutorialStatus(id, status, limit), token);
            // One that has ended already was told so before, by a call whose answer was lost.
            return answer is { Success: true, Data.Success: true }
                || (status != TutorialStatusConst.TUTORIAL_STATUS_STARTED && answer.ErrorCodes.Contains((int)ApplicationErrorType.InvalidTutorialStatus));
        }
        catch (Exception failure)
        {
            if (failure is not OperationCanceledException)
                Debug.LogError("[SceneTutorialController] Failed to update tutorial status: " + failure);
            return false;
        }
    }
}
