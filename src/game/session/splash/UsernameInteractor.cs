/*
 * Lets a new player choose a nickname and saves it. Each edit arrives through OnUsernameChanged,
 * which keeps the state; a click on next hands that state to SaveNewNicknameAsync. A save ends in
 * UsernameSaved, in SessionLost, or in an error with the input open again. Every message goes
 * through ShowError, which also keeps isErrorShown in step with the view.
 */
namespace Game.Session;

/// <summary>The step in which a new player picks a nickname.</summary>
public interface IUsernameInteractor
{
    event Action UsernameSaved;

    /// <summary>The player was signed out meanwhile.</summary>
    event Action SessionLost;

    /// <summary>A first proposal, made from what the player is called elsewhere.</summary>
    string PrefillUsername();
}

public sealed class UsernameInteractor : IUsernameInteractor
{
    readonly ILoginScreenView view;
    readonly IUniqueUserNameController uniqueUserNameController;
    readonly IPlayerManager playerManager;
    readonly IPlayerBehaviorAnalytics playerBehaviorAnalytics;
    readonly IAuthService authService;
    readonly SessionTokenGate tokenGate;
    UsernameInputState currentUsernameState = new("", "", UsernameErrorType.None);
    bool isErrorShown;
    /// <summary>
    /// Completed from the start, so the first click gets through; a click during a save is dropped,
    /// which keeps two requests from overlapping.
    /// </summary>
    Task saving = Task.CompletedTask;

    public UsernameInteractor(
        ILoginScreenView view,
        IUniqueUserNameController uniqueUserNameController,
        IPlayerManager playerManager,
        IPlayerBehaviorAnalytics playerBehaviorAnalytics,
        IAuthService authService,
        SessionTokenGate tokenGate)
    {
        this.view = view;
        this.uniqueUserNameController = uniqueUserNameController;
        this.playerManager = playerManager;
        this.playerBehaviorAnalytics = playerBehaviorAnalytics;
        this.authService = authService;
        this.tokenGate = tokenGate;
        view.NicknameChanged += OnUsernameChanged;
        view.ClickNext += () =>
        {
            if (saving.IsCompleted)
                (saving = SaveNewNicknameAsync()).Forget();
        };
    }

    public event Action? UsernameSaved;

    public event Action? SessionLost;

    public string PrefillUsername()
    {
        var profile = authService.GetSignInProfile();
        // The full name is tried first, then the given name; each must be non-empty and all ASCII.
        // "Max Müller" fails on the ü, so "Max" is proposed; when both fail, the translated
        // proposal and IdSuffix are joined.
        var name = new[] { profile.Name.Trim(), profile.GivenName.Trim() }.FirstOrDefault(candidate => candidate.Length > 0 && candidate.All(char.IsAscii))
            ?? LocalizationService.Get(LocKeys.Nickname.Proposal) + profile.IdSuffix;
        uniqueUserNameController.ValidateUsername(name, out var error, out _);
        ShowError(error);
        return name;
    }

    void OnUsernameChanged(UsernameInputState state)
    {
        currentUsernameState = state;
        var isSizeWrong = state.ErrorType == UsernameErrorType.SizeLimitExceeded;
        view.EnableNext(!isSizeWrong);
        // Other faults are told by the next button, but what is told already keeps up with the name.
        if (state.IsValid || isSizeWrong || isErrorShown)
            ShowError(state.ErrorMessage);
    }

    async Task SaveNewNicknameAsync()
    {
        if (!currentUsernameState.IsValid)
        {
            ShowError(currentUsernameState.ErrorMessage);
            return;
        }

        ShowError(null);
        if (!tokenGate.HasValidTokens())
        {
            SessionLost?.Invoke();
            return;
        }

        // In this class only Refuse turns this off again; after UsernameSaved or SessionLost the
        // view is left in its saving state.
        view.SetSaving(true);
        try
        {
            var response = await ShortWait.For(limit => uniqueUserNameController.SetNewUserName(currentUsernameState.Username, limit));
            var isAccepted = response is { Success: true, Data.HasUniqueUsername: true };
            if (isAccepted)
                await playerManager.RefreshProfile().IsOverWithin(StartupSequenceTiming.OptionalLimit, "the profile with the new nickname");

            // The session may have ended during the waits above, so this comes before the result:
            // even an accepted name then raises SessionLost, not UsernameSaved.
            if (!tokenGate.HasValidTokens())
            {
                SessionLost?.Invoke();
            }
            else if (isAccepted)
            {
                playerBehaviorAnalytics.Track_LoginAsNew();
                UsernameSaved?.Invoke();
            }
            else
            {
                // A handled error becomes null and shows nothing more; a missing message becomes
                // an empty one, which Refuse replaces with the generic error.
                Refuse(response.HandledError ? null : response.ErrorMessage ?? "");
            }
        }
        catch (Exception failure)
        {
            // Subscribers of both events run inside the try too, so a failure of theirs also ends
            // here, with the input open again.
            Debug.LogException(failure);
            Refuse("");
        }
    }

    /// <param name="reason">Null when the player knows it already; an empty one is put into words.</param>
    void Refuse(string? reason)
    {
        view.SetSaving(false);
        if (reason is not null)
            ShowError(reason.Length > 0 ? reason : LocalizationService.Get(LocKeys.Shared.GenericError));
    }

    void ShowError(string? error)
    {
        isErrorShown = error is not null;
        if (error is null)
            view.HideInputError();
        else
            view.ShowInputError(error);
    }
}
