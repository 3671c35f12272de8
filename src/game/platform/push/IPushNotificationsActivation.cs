namespace Game.Platform;

/// <summary>Switches push messages on, and the player's wish to get them.</summary>
public interface IPushNotificationsActivation
{
    bool IsActive { get; }

    bool IsTokenRegistrationEnabled { get; }

    /// <summary>Only the first call in a run counts.</summary>
    void Activate();

    void SetTokenRegistrationEnabled(bool enabled);
}
