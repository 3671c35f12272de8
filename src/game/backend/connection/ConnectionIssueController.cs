/*
 * Lets callers in trouble share one dialog. The first one creates the pending answer and opens the
 * popup; those who come while it is open wait for the same answer, and their own text is not
 * shown. A click closes the popup first and then completes the answer for all. If the last waiting
 * caller is cancelled before a click, the popup closes without an answer.
 */
namespace Game.Backend;

/// <summary>The one dialog about connection trouble. Each call ends with true for "try again" and false when the player closed it.</summary>
public interface IConnectionIssueController
{
    Task<bool> ShowInternetReachabilityAndWait(CancellationToken token = default);

    Task<bool> ShowRequestTimeoutAndWait(CancellationToken token = default);

    Task<bool> ShowConnectionIssueAndWait(string message, CancellationToken token = default);

    Task<bool> ShowPoorConnectionAndWait(CancellationToken token = default);
}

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
    const float AnimationSeconds = 0.4f;

    readonly IConnectionIssueView view;
    TaskCompletionSource<bool>? pending;
    /// <summary>
    /// Callers now waiting for the pending answer; the last one to leave may have to close the
    /// popup.
    /// </summary>
    int waiting;
    /// <summary>
    /// True from the click until the answer is given. It makes further clicks harmless and stops a
    /// cancelled last caller from closing the popup a second time.
    /// </summary>
    bool isClosing;

    public ConnectionIssueController(IConnectionIssueView view)
    {
        this.view = view;
        this.view.TryAgainClicked += OnTryAgainClicked;
        this.view.CloseClicked += OnCloseClicked;
    }

    public Task<bool> ShowInternetReachabilityAndWait(CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ConnectionIssue, LocalizationService.Get(LocKeys.Error.NetworkError), token);

    public Task<bool> ShowRequestTimeoutAndWait(CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ConnectionIssue, LocalizationService.Get(LocKeys.Error.RequestTimeout), token);

    public Task<bool> ShowConnectionIssueAndWait(string message, CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ServerIssue, message, token);

    public Task<bool> ShowPoorConnectionAndWait(CancellationToken token) =>
        ShowAndWait(LocKeys.Network.ConnectionIssue, LocalizationService.Get(LocKeys.Arena.PoorConnection), token);

    public void Dispose()
    {
        view.TryAgainClicked -= OnTryAgainClicked;
        view.CloseClicked -= OnCloseClicked;
        // Whoever still waits gets false instead of waiting for ever.
        Answer(false);
    }

    async Task<bool> ShowAndWait(string titleKey, string message, CancellationToken token)
    {
        using var question = LoadingScreen.Lift();
        if (pending is null)
        {
            pending = new TaskCompletionSource<bool>();
            view.SetContent(LocalizationService.Get(titleKey), message);
            view.Popup.ShowGenericPanel(false, AnimationSeconds).Forget();
        }

        waiting++;
        try
        {
            // The token ends only this caller's wait; the shared task goes on for the others.
            return await pending.Task.WaitAsync(token);
        }
        finally
        {
            if (--waiting == 0 && pending is not null && !isClosing)
            {
                // Nobody is left who wants to know.
                pending = null;
                view.Popup.CloseGenericPanel(false, AnimationSeconds).Forget();
            }
        }
    }

    void OnTryAgainClicked() => CloseAsync(tryAgain: true).Forget();

    void OnCloseClicked() => CloseAsync(tryAgain: false).Forget();

    async Task CloseAsync(bool tryAgain)
    {
        if (pending is null || isClosing)
            return;

        isClosing = true;
        try
        {
            // The pending answer stays set during the animation, so a caller who comes now joins
            // the old question and gets its answer.
            await view.Popup.CloseGenericPanel(false, AnimationSeconds);
        }
        finally
        {
            // Runs also when closing fails, since the waiting callers would otherwise hang.
            Answer(tryAgain);
        }
    }

    // Whoever is answered may need the dialog again at once.
    void Answer(bool tryAgain)
    {
        // SetResult can run the code of the waiting callers before it returns. The fields are
        // reset first, so that a caller who asks again opens a new dialog and does not join the
        // finished one. The pending answer is null here if Dispose was quicker than the closing
        // animation.
        var pending = this.pending;
        this.pending = null;
        isClosing = false;
        pending?.SetResult(tryAgain);
    }
}
