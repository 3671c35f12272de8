/*
 * Turns hosted events into banners, notifications and token updates, and brings the push token in
 * line with the player's stored wish. Activate subscribes to the events and applies the wish; each
 * later change of the wish applies it again. These runs take turns on a lock, and each fetches or
 * deletes the token at the service. The cache holds the token and decides whether a fetched one
 * still counts against one that an event brought.
 */
using System.Text.Json;

namespace Game.Platform;

/// <summary>Receives push messages, and keeps the push token as the player wishes.</summary>
public sealed class HostedPushReceiver : INotificationsReceiver, IPushNotificationsActivation, IPushTokenProvider, IDisposable
{
    const string TokenRegistrationKey = "push_token_registration_enabled", Tag = "[HostedPushReceiver]";
    static readonly TimeSpan FetchTimeout = TimeSpan.FromSeconds(15);

    readonly PushTokenCache cache = new();
    readonly AsyncLock applying = new();
    /// <summary>
    /// Runs that are waiting for their turn or working; the last one to finish ends the fetch in
    /// the cache.
    /// </summary>
    int applications;

    public event Action<NotificationData>? OnNotificationReceived;

    public event Action<string>? TokenChanged
    {
        add => cache.TokenChanged += value;
        remove => cache.TokenChanged -= value;
    }

    public bool IsActive { get; private set; }

    /// <summary>
    /// On for a player who has never chosen, as the default is 1.
    /// </summary>
    public bool IsTokenRegistrationEnabled => Preferences.GetInt(TokenRegistrationKey, 1) == 1;

    public string? Token => cache.Token;

    public void Activate()
    {
        // A second subscription would show every message twice.
        if (IsActive)
            return;
        IsActive = true;
        HostedEvents.Received += OnEvent;
        Debug.LogInfo($"{Tag} Subscribed.");
        ApplyTokenRegistrationAsync().Forget();
    }

    public void SetTokenRegistrationEnabled(bool enabled)
    {
        Preferences.Set(TokenRegistrationKey, enabled ? 1 : 0);
        Preferences.Save();
        Debug.LogInfo($"{Tag} Token registration {(enabled ? "enabled" : "disabled")}.");
        // Before Activate the wish is only stored; Activate applies it then.
        if (IsActive)
            ApplyTokenRegistrationAsync().Forget();
    }

    public Task<string?> GetTokenAsync(TimeSpan timeout, CancellationToken cancellation = default) => cache.GetTokenAsync(timeout, cancellation);

    public void Dispose()
    {
        cache.Dispose();
        HostedEvents.Received -= OnEvent;
    }

    void OnEvent(string name, JsonElement content)
    {
        if (name == "push")
        {
            // Throws on content of the wrong shape; HostedEvents logs that and goes on listening.
            var message = content.Deserialize<Message>(JsonSerializerOptions.Web)!;
            Debug.LogInfo($"{Tag} Message received. Title: {message.Title}, Body: {message.Body}");
            PushBanner.Show(message.Title, message.Body);
            OnNotificationReceived?.Invoke(new NotificationData(message.Title, message.Body));
        }
        else if (name == "push-token" && IsTokenRegistrationEnabled)
        {
            var token = content.GetProperty("token").GetString();
            // Also raises the received version in the cache, so an answer to a fetch already under
            // way is ignored.
            LogToken("received", token, cache.Set(token));
        }
    }

    async Task ApplyTokenRegistrationAsync()
    {
        // Before waiting for one's turn: whoever asks for the token learns at once that it is coming.
        if (IsTokenRegistrationEnabled)
            cache.BeginFetch(FetchTimeout);
        // Counted before waiting, so that a run ahead in the queue sees this one and leaves the
        // fetch open for it.
        applications++;
        using var turn = await applying.Enter();
        try
        {
            await HostedServicesCore.Instance.WhenReady();
            // Read again after the wait, as the wish may have changed meanwhile. Switched off and
            // quickly on again, both waiting runs see "on" and nothing is deleted.
            if (IsTokenRegistrationEnabled)
            {
                var token = (await HostedConnection.CallAsync<Registration>(HttpMethod.Get, "push/token"))!.Token;
                LogToken("fetched", token, cache.SetFetched(token));
            }
            else
            {
                await HostedConnection.CallAsync(HttpMethod.Delete, "push/token");
                // Only after the service has agreed: if the call fails, the known token stays.
                cache.Clear();
                Debug.LogInfo($"{Tag} Push token deleted.");
            }
        }
        catch (Exception failure)
        {
            // Not tried again here; the next change of the wish or the next start does so.
            Debug.LogError($"{Tag} Failed to apply token registration: {failure.Message}");
        }
        finally
        {
            // The next one in the queue may be about to fetch.
            if (--applications == 0)
                cache.EndFetch();
        }
    }

    static void LogToken(string origin, string? token, bool isApplied) =>
        Debug.LogInfo($"{Tag} Push token {origin}: {PushTokenFormat.Mask(token)}{(isApplied ? "" : " (not applied: unchanged, or older than a received one)")}");

    sealed record Message(string? Title, string? Body);

    sealed record Registration(string Token);
}
