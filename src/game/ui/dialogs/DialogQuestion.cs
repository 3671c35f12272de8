namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>One dialog and whoever waits for its answer.</summary>
internal sealed class DialogQuestion(IGenericPopup popup, INavigationManager navigationManager)
{
    TaskCompletionSource<bool>? pending;

    // Counts what the dialog has said.
    int fillings;

    public Task Show(Action fill)
    {
        fillings++;
        if (navigationManager.Top != popup)
            LeaveOldPlace();
        fill();
        SecondTap.Catch(popup.Canvas.Object);
        return navigationManager.PushAsync(popup, PushMode.InFront, instant: false);
    }

    /// <summary>Whoever still waits for the dialog's former question gets a no.</summary>
    /// <param name="over">Ends with what the question is about: nobody has to answer it any more.</param>
    public async Task<bool> Ask(Action fill, CancellationToken over)
    {
        using var question = LoadingScreen.Lift();
        var (former, own) = (pending, new TaskCompletionSource<bool>());
        pending = own;
        var shown = Show(fill);
        var filling = fillings;
        using var end = over.Register(() => Withdraw(own, filling));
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

    /// <summary>Brought back from under other screens, the dialog would close them all.</summary>
    void LeaveOldPlace()
    {
        var waiting = pending;
        pending = null;
        navigationManager.CloseAsync(popup, instant: true).Forget();
        pending = waiting;
    }

    void Withdraw(TaskCompletionSource<bool> question, int filling)
    {
        // The dialog may say something else by now.
        if (filling == fillings && popup.IsOpen)
            navigationManager.CloseAsync(popup, instant: false).Forget();
        if (pending == question)
            pending = null;
        question.TrySetResult(false);
    }

    void Answer(bool answer)
    {
        var answered = pending;
        pending = null;
        answered?.TrySetResult(answer);
    }
}
