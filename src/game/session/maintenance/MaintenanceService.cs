using Engine;
using Game.Backend;
using Game.Sockets;

namespace Game.Session;

/// <summary>Learns from every side that the back end closes, and asks until it opens again.</summary>
/// <param name="playerSocket">Made late: its own calls to the back end are watched for maintenance too.</param>
public sealed class MaintenanceService(IPublicResource publicResource, Lazy<IPlayerSocketService> playerSocket)
    : IMaintenanceService, IMaintenanceServiceInternal, IOnStart, IDisposable
{
    private const int PollSeconds = 30;

    private CancellationTokenSource? _poll;

    public event Action<MaintenanceModel>? Enabled;

    private bool IsActive => _poll is not null;

    public void Start()
    {
        var socket = playerSocket.Value;
        socket.On("maintenance:enabled", OnEnabled);
        socket.On("maintenance:disabled", OnDisabled);
        socket.On("business:exception", OnBusinessException);
        socket.Connected += RefreshSafe;
        Mediator.Subscribe<OnFocusEvent>(OnFocus);
    }

    public void Dispose()
    {
        StopPoll();
        if (!playerSocket.IsValueCreated)
            return;
        var socket = playerSocket.Value;
        socket.Off("maintenance:enabled", OnEnabled);
        socket.Off("maintenance:disabled", OnDisabled);
        socket.Off("business:exception", OnBusinessException);
        socket.Connected -= RefreshSafe;
        Mediator.UnSubscribe<OnFocusEvent>(OnFocus);
    }

    public void Enable(MaintenanceModel model)
    {
        if (_poll is null)
        {
            _poll = new CancellationTokenSource();
            PollAsync(_poll.Token).Forget();
        }

        Debug.Log($"[Maintenance] enabled (message: '{model.Message}', expectedEndAt: {model.ExpectedEndAt?.ToString("O") ?? "n/a"}).");
        Enabled?.Invoke(model);
        Mediator.Raise(new OpenMaintenance(model));
    }

    public async Task<bool> Refresh(CancellationToken token)
    {
        var response = await publicResource.GetMaintenanceStatus(token);
        if (!response.Success)
            Debug.LogError("[Maintenance] status check failed: " + response.ErrorMessage);
        else if (response.Data!.Enabled)
            Enable(response.Data);
        else
            Disable();
        return IsActive;
    }

    public Task WaitUntilDisabled(CancellationToken token) => Wait.Until(() => !IsActive, token);

    private void Disable()
    {
        if (!IsActive)
            return;
        StopPoll();
        Debug.Log("[Maintenance] disabled.");
        Mediator.Raise(new CloseMaintenance());
    }

    private void StopPoll()
    {
        _poll?.Cancel();
        _poll = null;
    }

    private async Task PollAsync(CancellationToken token)
    {
        while (true)
        {
            await Wait.RealSeconds(PollSeconds, token);
            await RefreshSafeAsync(token);
        }
    }

    private async Task RefreshSafeAsync(CancellationToken token)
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

    private void RefreshSafe() => RefreshSafeAsync(CancellationToken.None).Forget();

    private void OnFocus(OnFocusEvent _) => RefreshSafe();

    private void OnEnabled(string? payload) => Enable(MaintenanceModel.FromEnabledPayload(payload));

    private void OnDisabled(string? _) => Disable();

    private void OnBusinessException(string? payload)
    {
        if (MaintenanceModel.FromBusinessException(payload) is { } model)
            Enable(model);
    }
}
