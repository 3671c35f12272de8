namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>One dialog and whoever waits for its answer.</summary>
internal sealed class DialogQuestion(IGenericPopup popup, INavigationManager navigationManager)
{
    TaskCompletionSource<bool>? pending;

    public Task Show() => navigationManager.PushAsync(popup, PushMode.InFront, instant: false);

    /// <summary>Whoever still waits for the dialog's former question gets a no.</summary>
    public async Task<bool> Ask(Action fill)
    {
        using var question = ShortWait.WhilePlayerIsAsked();
        var (former, own) = (pending, new TaskCompletionSource<bool>());
        pending = own;
        fill();
        var shown = Show();
        // Last, since its caller goes on in here and may ask again.
        former?.TrySetResult(false);
        await shown;
        return await own.Task;
    }

    public void Clicked(bool answer)
    {
        navigationManager.CloseAsync(popup, instant: false).Forget();
        Answer(answer);
    }

    /// <summary>Closed, by its buttons or by anything else.</summary>
    public void Hidden(IGenericPopup hidden)
    {
        // When it is open again, what has ended is the close of the question before.
        if (hidden == popup && !popup.IsOpen)
            Answer(false);
    }

    void Answer(bool answer)
    {
        var answered = pending;
        pending = null;
        answered?.TrySetResult(answer);
    }
}
