/*
 * Lets NotificationsManager listen to any source of messages alike.
 */
namespace Game.Platform;

public interface INotificationsReceiver
{
    event Action<NotificationData>? OnNotificationReceived;
}
