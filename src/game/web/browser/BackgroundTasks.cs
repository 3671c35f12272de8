using PuppeteerSharp;

namespace Game.Web.Browser;

static class BackgroundTasks
{
    /// <summary>For what is told to a browser that may have gone by then.</summary>
    public static void Ignore(this Task task) => task.ContinueWith(done => _ = done.Exception, CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);

    /// <summary>For what asks a page that may close meanwhile. Any other failure is logged.</summary>
    public static void ForgetWithPage(this Task task)
    {
        WatchAsync().Forget();

        async Task WatchAsync()
        {
            try
            {
                await task;
            }
            catch (PuppeteerException)
            {
                // The page has gone; its end is told elsewhere.
            }
        }
    }
}
