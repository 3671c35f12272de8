/*
 * Runs the player's controls during a match: it fills the row of boosters, switches the pad and
 * the drop button, and swaps the pad for an opponent's card. Initialise has to come first, since
 * the boosters need its service and OnClose its lobby; OnClose undoes the subscription and returns
 * the boosters to their pool. Whether the next grab is armed is kept in the drop button's look,
 * and RestArmed carries it over to the double grab booster.
 */
namespace Game.Machines;

/// <summary>What the player's hands are on: boosters, the pad and the drop button.</summary>
public sealed partial class MachineControlsView : Component
{
    /// <summary>
    /// Boosters are pooled: Create runs for a new one, while Setup has to make a used one fit for
    /// its next model.
    /// </summary>
    static readonly Template<MachineBooster> BoosterTemplate = new("Booster", MachineBooster.Create);

    const string ArmedSound = "grab_electric";

    readonly List<MachineBooster> boosters = [];
    ILobbyService lobbyService = null!;
    IMatchBoostersService matchBoosters = null!;

    /// <summary>The player has used a booster.</summary>
    public Action<string>? OnBoosterAcked { get; set; }

    /// <summary>
    /// Each call needs its OnClose, or the lobby goes on calling the opponent's card.
    /// </summary>
    public void Initialise(ILobbyService lobby, IMatchBoostersService boostersService)
    {
        (lobbyService, matchBoosters) = (lobby, boostersService);
        lobby.OnChanged += enemyView.Refresh;
        ElectrifyGrab(false);
        ShowControls(true);
    }

    public void OnClose()
    {
        lobbyService.OnChanged -= enemyView.Refresh;
        ElectrifyGrab(false);
        ClearBoosters();
    }

    public void EnableControls(bool enabled)
    {
        foreach (var button in new[] { LeftButton, RightButton, ForwardButton, BackButton, CatchButton })
            button.Interactable = enabled;
    }

    public void EnableBoosters(bool enabled)
    {
        foreach (var booster in boosters)
            booster.IsEnabled = enabled;
    }

    /// <summary>
    /// Replaces the whole row. A model that has merely changed goes through
    /// UpdateBoostersFromMatch, which keeps the boosters and their running animations.
    /// </summary>
    public void CreateBoosters(IReadOnlyList<MatchBoosterModel> models)
    {
        ClearBoosters();
        foreach (var model in models)
        {
            var booster = PoolManager.InstantiatePooledObject(BoosterTemplate, boosterHolder.Transform);
            // Set anew on each use of a pooled booster, so it reports to this view. The view's own
            // handler is looked up when the booster reports, so it may be set later.
            booster.OnBoosterAcked = code => OnBoosterAcked?.Invoke(code);
            booster.Setup(model, matchBoosters);
            boosters.Add(booster);
            PopIn(booster, boosters.Count);
        }

        // Setup has just cleared the resting state, so a grab that is already armed must be told
        // to the new boosters again.
        RestArmed();
    }

    /// <summary>
    /// Matches by code, so the order of the models does not matter; a code without a booster in the
    /// row is passed over.
    /// </summary>
    public void UpdateBoostersFromMatch(IReadOnlyList<MatchBoosterModel> models)
    {
        foreach (var model in models)
            boosters.Find(booster => booster.BoosterCode == model.Code)?.UpdateFromMatchData(model);
    }

    public void ChangeAmountOfGrabs(int grabs) => dropLook.Grabs.Text = $"{grabs}";

    public bool IsArmed => dropLook.IsArmed;

    /// <summary>The next grab counts double.</summary>
    public void ElectrifyGrab(bool isArmed)
    {
        // Repeated calls with the same state end here, so the loop is not started a second time.
        if (dropLook.IsArmed == isArmed)
            return;
        dropLook.IsArmed = isArmed;
        RestArmed();
        if (isArmed)
            GameAudioManager.PlayLoopClip(ArmedSound);
        else
            GameAudioManager.StopLoopClip(ArmedSound);
    }

    /// <summary>Says over the controls why they do nothing; none takes it away. The boosters stay in reach.</summary>
    /// <param name="isWaiting">It passes by itself.</param>
    public void ShowBlocker(string? textKey, bool isWaiting = false)
    {
        GameAudioManager.StopLoopClip(ArmedSound);
        blocker.Object.IsActive = textKey is not null;
        if (textKey is null)
            return;
        blockerSpinner.Object.IsActive = isWaiting;
        // With the spinner shown the text's upper edge comes down by 210, which moves the middle
        // of its area 105 lower, away from the spinner.
        blockerText.Transform.OffsetMax = new(-30, isWaiting ? -210 : 0);
        blockerText.Text = LocalizationService.Get(textKey);
    }

    /// <summary>An opponent's card takes the place of the controls.</summary>
    public void ShowPlayer(LobbyPlayer player, bool isLocal)
    {
        ShowControls(isLocal);
        if (!isLocal)
            enemyView.SetupAvatar(player);
    }

    /// <summary>
    /// While the next grab is armed the double grab booster rests, and it is freed when the grab is
    /// disarmed. Does nothing if the row has no such booster.
    /// </summary>
    void RestArmed()
    {
        if (boosters.Find(booster => booster.BoosterCode == ItemCodes.DoubleGrab) is { } armed)
            armed.IsResting = IsArmed;
    }

    /// <param name="isShown">Or the opponent's card that was seen last.</param>
    public void ShowControls(bool isShown)
    {
        playerControls.IsActive = isShown;
        enemyView.Object.IsActive = !isShown;
    }

    /// <summary>
    /// The list is emptied together with the return to the pool, so that later updates cannot reach
    /// a booster that may by then serve elsewhere.
    /// </summary>
    void ClearBoosters()
    {
        foreach (var booster in boosters)
            PoolManager.Return(booster);
        boosters.Clear();
    }
}
