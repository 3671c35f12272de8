namespace Game.Platform;

/// <summary>Starts the hosted services once per run. Its readiness is the gate that all of them wait at.</summary>
public sealed class HostedServicesCore
{
    public static HostedServicesCore Instance { get; private set; } = new();

    public bool IsReady { get; private set; }

    public Task WhenReady() => Wait.Until(() => IsReady);

    public async Task InitializeAsync()
    {
        try
        {
            var answer = await HostedConnection.CallAsync<Availability>(HttpMethod.Get, "available");
            Debug.Log($"[HostedServices] Dependencies: {answer?.Status}");
        }
        catch (Exception failure)
        {
            // Each service copes with being away; none of them may wait for ever.
            Debug.Log($"[HostedServices] Dependencies could not be checked: {failure.Message}");
        }
        IsReady = true;
        HostedAnalytics.Instance.Initialize();
        HostedCrashReports.Instance.Initialize();
        HostedEvents.Received += PushBanner.ShowTextMessage;
        HostedEvents.ListenAsync().Forget();
        HostedRemoteConfig.Instance.InitializeAsync().Forget();
        var runner = new SceneObject("HostedServicesCore") { SurvivesScenes = true };
        runner.Add<HostedServicesCoreRunner>();
        Scene.Active.Add(runner);
    }

    /// <summary>Takes all hosted services back to the start of a run.</summary>
    internal static void Reset()
    {
        Instance = new();
        HostedAnalytics.Instance = new();
        HostedCrashReports.Instance = new();
        HostedRemoteConfig.Instance = new();
        HostedEvents.Reset();
    }

    sealed record Availability(string Status);
}
