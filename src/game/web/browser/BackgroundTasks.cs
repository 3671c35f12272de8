namespace Game.Web.Browser;

static class BackgroundTasks
{
    /// <summary>For what is told to a browser that may have gone by then.</summary>
    public static void Ignore(this Task task) => task.ContinueWith(done => _ = done.Exception, CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);
}
