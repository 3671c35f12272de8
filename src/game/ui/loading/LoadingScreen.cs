/// <summary>Keeps the spinner on the screen until the last of those who wait under it is done.</summary>
public static class LoadingScreen
{
    static int waiting;

    static LoadingScreen() => Mediator.Cleared += () => waiting = 0;

    public static IDisposable Show() => new Turn();

    sealed class Turn : IDisposable
    {
        bool isOver;

        public Turn()
        {
            waiting++;
            Mediator.Raise(new OpenLoadingScreen(now: false, timing: 0));
        }

        public void Dispose()
        {
            if (isOver)
                return;
            isOver = true;
            waiting = Math.Max(0, waiting - 1);
            if (waiting == 0)
                Mediator.Raise(new CloseLoadingScreen(now: false, timing: 0));
        }
    }
}
