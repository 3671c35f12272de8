using Engine;
using FenloLib.NavigationLayer;
using Game.Content;

namespace Game.Backend;

/// <summary>The dialog about connection trouble, as its controller needs it.</summary>
public interface IConnectionIssueView
{
    event Action? TryAgainClicked;

    event Action? CloseClicked;

    IGenericPopup Popup { get; }

    void SetContent(string title, string message);
}

/// <summary>Shows one dialog to all who have trouble at the same time, and gives them all its answer.</summary>
public sealed class ConnectionIssueController : IConnectionIssueController, IDisposable
{
    private const float AnimationSeconds = 0.4f;

    private readonly IConnectionIssueView _view;
    private readonly ILocalizationService _localizationService;
    private TaskCompletionSource<bool>? _pending;
    private bool _isClosing;

    public ConnectionIssueController(IConnectionIssueView view, ILocalizationService localizationService)
    {
        _view = view;
        _localizationService = localizationService;
        _view.TryAgainClicked += OnTryAgainClicked;
        _view.CloseClicked += OnCloseClicked;
    }

    public Task<bool> ShowInternetReachabilityAndWait(CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ConnectionIssue, _localizationService.Get(LocKeys.Error.NetworkError), token);

    public Task<bool> ShowRequestTimeoutAndWait(CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ConnectionIssue, _localizationService.Get(LocKeys.Error.RequestTimeout), token);

    public Task<bool> ShowConnectionIssueAndWait(string message, CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ServerIssue, message, token);

    public Task<bool> ShowPoorConnectionAndWait(CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ConnectionIssue, _localizationService.Get(LocKeys.Arena.PoorConnection), token);

    public void Dispose()
    {
        _view.TryAgainClicked -= OnTryAgainClicked;
        _view.CloseClicked -= OnCloseClicked;
        Answer(false);
    }

    private Task<bool> ShowAndWait(string titleKey, string message, CancellationToken token)
    {
        if (_pending is null)
        {
            _pending = new TaskCompletionSource<bool>();
            _view.SetContent(_localizationService.Get(titleKey), message);
            _view.Popup.ShowGenericPanel(false, AnimationSeconds).Forget();
        }

        return _pending.Task.WaitAsync(token);
    }

    private void OnTryAgainClicked() => CloseAsync(tryAgain: true).Forget();

    private void OnCloseClicked() => CloseAsync(tryAgain: false).Forget();

    private async Task CloseAsync(bool tryAgain)
    {
        if (_pending is null || _isClosing)
            return;

        _isClosing = true;
        try
        {
            await _view.Popup.CloseGenericPanel(false, AnimationSeconds);
        }
        finally
        {
            Answer(tryAgain);
        }
    }

    // Whoever is answered may need the dialog again at once.
    private void Answer(bool tryAgain)
    {
        var pending = _pending;
        _pending = null;
        _isClosing = false;
        pending?.SetResult(tryAgain);
    }
}
