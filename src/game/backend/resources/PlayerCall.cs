namespace Game.Backend;

/// <summary>
/// What a tap asks of the back end: one call at a time, under the spinner, answered within 20 s. Whatever goes wrong, the
/// player reads it; it ends in silence when he is signed out.
/// </summary>
public sealed class PlayerCall
{
    public bool IsRunning { get; private set; }

    /// <summary>A tap while the last one still waits for its answer asks nothing; it gets a failure that needs no words.</summary>
    /// <param name="explain">Says what went wrong, or does something about it; false leaves it to the usual dialog.</param>
    /// <param name="withSpinner">Off where there is something to look at meanwhile.</param>
    /// <param name="isLastWord">As <see cref="ShortWait.For"/> has it.</param>
    public async Task<Response<T>> Ask<T>(
        Func<CancellationToken, Task<Response<T>>> call, CancellationToken token = default, Func<Response<T>, bool>? explain = null, bool withSpinner = true, bool isLastWord = false)
    {
        if (IsRunning)
            return Response<T>.Handled;
        Response<T> answer;
        IsRunning = true;
        using var session = new UntilSignOut(token);
        using (withSpinner ? LoadingScreen.Show() : null)
        {
            try
            {
                answer = await ShortWait.For(call, session.Token, isLastWord: isLastWord).WaitAsync(session.Token);
            }
            finally
            {
                IsRunning = false;
            }
        }

        // Whoever asked has gone, and what became of it is nobody's business any more.
        session.Token.ThrowIfCancellationRequested();
        if (!answer.Success && !answer.HandledError && !(explain?.Invoke(answer) ?? false))
            Mediator.Raise(new ShowInfoExternal(answer.ErrorMessage ?? LocalizationService.Get(LocKeys.Shared.GenericError)));
        return answer;
    }
}
