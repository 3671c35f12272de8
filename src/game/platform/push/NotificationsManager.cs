/*
 * Subscribes to every receiver it is given and passes their notifications on, after a log line,
 * through one event. The subscriptions are never ended, so the receivers keep this object alive.
 */
namespace Game.Platform;

/// <summary>The messages of all receivers in one place.</summary>
public sealed class NotificationsManager
{
    public NotificationsManager(IEnumerable<INotificationsReceiver> receivers)
    {
        foreach (var receiver in receivers)
            receiver.OnNotificationReceived += OnReceived;
    }

    public event Action<NotificationData>? OnNotificationReceived;

    void OnReceived(NotificationData notification)
    {
        Debug.LogInfo($"[NotificationsManager] Notification received: [{DateTime.Now:HH:mm:ss}] {notification.MessageText}");
        OnNotificationReceived?.Invoke(notification);
    }
}
