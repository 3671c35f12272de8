using Autofac;

namespace Game.Session;

/// <summary>The way from the services of the whole app to those of the "Main" scene.</summary>
public interface IMainSceneLoader
{
    /// <summary>The scene stands and its scope is built; never false again.</summary>
    bool IsReady { get; }

    /// <summary>The token ends this wait only, not the loading.</summary>
    Task WaitUntilReadyAsync(CancellationToken token = default);

    T Resolve<T>()
        where T : class;
}

/// <summary>Loads "Main" behind the splash as soon as the app's services have started.</summary>
public sealed class MainSceneLoader : IMainSceneLoader, IOnStart
{
    const string MainSceneName = "Main";

    TaskCompletionSource ready = new();
    ILifetimeScope? mainResolver;
    bool isSceneLoaded;

    public bool IsReady { get; private set; }

    public Task WaitUntilReadyAsync(CancellationToken token)
    {
        // Whoever comes after a failure gets another try.
        if (ready.Task.IsFaulted)
        {
            ready = new TaskCompletionSource();
            LoadAsync().Forget();
        }

        return ready.Task.WaitAsync(token);
    }

    public T Resolve<T>()
        where T : class =>
        IsReady ? mainResolver!.Resolve<T>() : throw new InvalidOperationException($"[MainSceneLoader] Resolve<{typeof(T).Name}> before 'Main' is ready.");

    public void Start() => LoadAsync().Forget();

    /// <summary>Called by the scene's scope once it is built.</summary>
    public void MarkMainScopeBuilt(ILifetimeScope resolver)
    {
        mainResolver = resolver;
        TryComplete();
    }

    async Task LoadAsync()
    {
        try
        {
            // The splash wakes first. It moves only when this is done, so nothing stutters.
            await Wait.NextFrame();
            var scene = Scene.Find(MainSceneName);
            if (scene is null)
            {
                var priority = Scene.LoadPriority;
                Scene.LoadPriority = LoadPriority.BelowNormal;
                try
                {
                    scene = await Scene.LoadAsync(MainSceneName);
                }
                finally
                {
                    Scene.LoadPriority = priority;
                }
            }

            Scene.Active = scene;
            isSceneLoaded = true;
            if (mainResolver is null)
                Debug.LogError("[MainSceneLoader] 'Main' loaded but its MainLifetimeScope was not built - the splash will not hand off to the menu.");
            TryComplete();
        }
        catch (Exception e)
        {
            Debug.LogException(e);
            ready.TrySetException(e);
        }
    }

    void TryComplete()
    {
        if (!isSceneLoaded || mainResolver is null || IsReady)
            return;
        IsReady = true;
        StartupTimeline.Mark("main scene");
        ready.SetResult();
    }
}
