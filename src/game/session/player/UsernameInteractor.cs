/*
 * Runs the nickname step between the login screen, the name rules and the back end. The
 * constructor subscribes to the view; each NicknameChanged stores the typed state, and ClickNext
 * saves the state stored last. A save ends in UsernameSaved, in SessionLost or in a refusal that
 * lets the player try again. PrefillUsername only proposes a name and does not store it.
 */
using Engine;
using Game.Analytics;
using Game.Content;

namespace Game.Session;

public sealed class UsernameInteractor : IUsernameInteractor
{
    private const string FALLBACK_NAME_PREFIX = "Player";

    // After that the player may press the button again.
    private static readonly TimeSpan AnswerLimit = TimeSpan.FromSeconds(20);

    private readonly ILoginScreenView _view;
    private readonly IUniqueUserNameController _uniqueUserNameController;
    private readonly IPlayerManager _playerManager;
    private readonly IPlayerBehaviorAnalytics _playerBehaviorAnalytics;
    private readonly IAuthService _authService;
    private readonly SessionTokenGate _tokenGate;
    private UsernameInputState _currentUsernameState = new("", "", UsernameErrorType.None);

    public UsernameInteractor(
        ILoginScreenView view,
        IUniqueUserNameController uniqueUserNameController,
        IPlayerManager playerManager,
        IPlayerBehaviorAnalytics playerBehaviorAnalytics,
        IAuthService authService,
        SessionTokenGate tokenGate)
    {
        _view = view;
        _uniqueUserNameController = uniqueUserNameController;
        _playerManager = playerManager;
        _playerBehaviorAnalytics = playerBehaviorAnalytics;
        _authService = authService;
        _tokenGate = tokenGate;
        view.NicknameChanged += OnUsernameChanged;
        view.ClickNext += () => SaveNewNicknameAsync().Forget();
    }

    public event Action? UsernameSaved;

    public event Action? SessionLost;

    public string PrefillUsername()
    {
        var profile = _authService.GetSignInProfile();
        // The first candidate that is not blank and wholly ASCII wins. With the Name "Chloë Hill"
        // and the GivenName "Chloe" it is "Chloe"; if neither fits, "Player" is put before
        // IdSuffix. The result can still break the rules, for instance by its length, and is then
        // returned with the error shown.
        var name = new[] { profile.Name.Trim(), profile.GivenName.Trim() }.FirstOrDefault(candidate => candidate.Length > 0 && candidate.All(char.IsAscii))
            ?? FALLBACK_NAME_PREFIX + profile.IdSuffix;
        if (_uniqueUserNameController.ValidateUsername(name, out var error, out _))
            _view.HideInputError();
        else
            _view.ShowInputError(error);
        return name;
    }

    private void OnUsernameChanged(UsernameInputState state)
    {
        _currentUsernameState = state;
        // Wrong characters leave the button on, so that pressing it shows the reason.
        _view.EnableNext(state.ErrorType != UsernameErrorType.SizeLimitExceeded);
        if (state.IsValid)
            _view.HideInputError();
    }

    private async Task SaveNewNicknameAsync()
    {
        // Off while the request runs, against a second save; Refuse turns it on again.
        _view.EnableNext(false);
        if (!_currentUsernameState.IsValid)
        {
            Refuse(_currentUsernameState.ErrorMessage);
            return;
        }

        _view.HideInputError();
        if (!_tokenGate.HasValidTokens())
        {
            SessionLost?.Invoke();
            return;
        }

        try
        {
            // WaitAsync ends only the waiting: after 20 seconds a TimeoutException goes to the
            // catch below, but the request itself is not cancelled.
            var response = await _uniqueUserNameController.SetNewUserName(_currentUsernameState.Username, CancellationToken.None).WaitAsync(AnswerLimit, Clock.Real);
            // The refresh comes before UsernameSaved, so that listeners find the new nickname in
            // the model if the refresh succeeded.
            var isAccepted = response is { Success: true, Data.HasUniqueUsername: true };
            if (isAccepted)
                await _playerManager.RefreshProfile();

            // Asked again because the session can end during the waits; a lost session outranks an
            // accepted name.
            if (!_tokenGate.HasValidTokens())
            {
                SessionLost?.Invoke();
            }
            else if (isAccepted)
            {
                _playerBehaviorAnalytics.Track_LoginAsNew();
                UsernameSaved?.Invoke();
            }
            else
            {
                // A handled error is not shown a second time; a missing message becomes the
                // generic text in Refuse.
                Refuse(response.HandledError ? null : response.ErrorMessage ?? "");
            }
        }
        catch (Exception failure)
        {
            Debug.LogException(failure);
            Refuse("");
        }
    }

    /// <param name="reason">Null when the player knows it already; an empty one is put into words.</param>
    private void Refuse(string? reason)
    {
        _view.EnableNext(true);
        if (reason is not null)
            _view.ShowInputError(reason.Length > 0 ? reason : LocalizationService.Get(LocKeys.Shared.GenericError));
    }
}
