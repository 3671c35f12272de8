/*
 * Treats the polling loop as the state itself: maintenance is active exactly while poll runs.
 * Socket events, a new connection, a focus event and the loop's own checks all lead to Enable or
 * Disable. Enable starts the loop if none runs and announces every notice, while Disable stops the
 * loop and announces the end only if there was one to stop.
 */
namespace Game.Session;

/// <summary>Learns from every side that the back end closes, and asks until it opens again.</summary>
/// <param name="playerSocket">Made late: its own calls to the back end are watched for maintenance too.</param>
public sealed class MaintenanceService(IPublicResource publicResource, Lazy<IPlayerSocketService> playerSocket, CancellationToken ended)
    : IMaintenanceService, IMaintenanceServiceInternal, IOnStart, IDisposable
{
    const int PollSeconds = 30;

    // The start waits for it.
    const double LongestAnswerSeconds = 10;

    readonly Latest poll = new(ended);

    public event Action<MaintenanceModel>? Enabled;

    public bool IsActive => poll.IsRunning;

    public void Start()
    {
        var socket = playerSocket.Value;
        socket.On(SocketEventNames.MaintenanceEnabled, OnEnabled);
        socket.On(SocketEventNames.MaintenanceDisabled, OnDisabled);
        socket.On(SocketEventNames.BusinessException, OnBusinessException);
        socket.Connected += RefreshSafe;
        Mediator.Subscribe<OnFocusEvent>(_ => RefreshSafe(), ended);
    }

    public void Dispose()
    {
        // Reading Value here would make the socket service only to unsubscribe from it. The focus
        // subscription is not undone here because it is bound to the ended token.
        if (!playerSocket.IsValueCreated)
            return;
        var socket = playerSocket.Value;
        socket.Off(SocketEventNames.MaintenanceEnabled, OnEnabled);
        socket.Off(SocketEventNames.MaintenanceDisabled, OnDisabled);
        socket.Off(SocketEventNames.BusinessException, OnBusinessException);
        socket.Connected -= RefreshSafe;
    }

    public void Enable(MaintenanceModel model)
    {
        // The loop starts before the announcements, so their listeners already see IsActive as
        // true. A repeated notice leaves the running loop alone but still passes on its newer
        // message.
        if (!IsActive)
            PollAsync(poll.Start()).Forget();

        Debug.Log($"[Maintenance] enabled (message: '{model.Message}', expectedEndAt: {model.ExpectedEndAt?.ToString("O") ?? "n/a"}).");
        Enabled?.Invoke(model);
        Mediator.Raise(new OpenMaintenance(model));
    }

    public async Task<bool> Refresh(CancellationToken token)
    {
        // A silent back end says neither that it is closed nor that it is open: all stays as it was.
        var response = await ShortWait.For(publicResource.GetMaintenanceStatus, token, LongestAnswerSeconds);
        if (!response.Success)
            Debug.LogError("[Maintenance] status check failed: " + response.ErrorMessage);
        else if (response.Data!.Enabled)
            Enable(response.Data);
        else
            Disable();
        // After a failed check this is the earlier state: true during maintenance, false
        // otherwise.
        return IsActive;
    }

    public Task WaitUntilDisabled(CancellationToken token) => Wait.Until(() => !IsActive, token);

    void Disable()
    {
        if (!IsActive)
            return;
        // Stopped before the event, so that listeners see IsActive as false. When the loop's own
        // check led here, the loop ends at its next wait.
        poll.Stop();
        Debug.Log("[Maintenance] disabled.");
        Mediator.Raise(new CloseMaintenance());
    }

    async Task PollAsync(CancellationToken token)
    {
        // Only cancellation ends the loop. The wait comes first, so with an answer that takes the
        // full 10 seconds, checks start about 40 seconds apart.
        while (true)
        {
            await Wait.RealSeconds(PollSeconds, token);
            await RefreshSafeAsync(token);
        }
    }

    /// <summary>
    /// Logs a failed check instead of passing it on, which would end the polling loop; cancellation
    /// of the token still gets through.
    /// </summary>
    async Task RefreshSafeAsync(CancellationToken token)
    {
        try
        {
            await Refresh(token);
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogError("[Maintenance] refresh failed: " + failure.Message);
        }
    }

    void RefreshSafe() => RefreshSafeAsync(ended).Forget();

    void OnEnabled(string? payload) => Enable(MaintenanceModel.FromEnabledPayload(payload));

    void OnDisabled(string? _) => Disable();

    void OnBusinessException(string? payload)
    {
        if (MaintenanceModel.FromBusinessException(payload) is { } model)
            Enable(model);
    }
}
