namespace Game.Platform;

/// <summary>Measures which campaign brought the player.</summary>
public interface IAttributionSdkWrapper
{
    string AppId { get; }

    /// <summary>Names this installation; null as long as the service has not answered.</summary>
    string? GetAttributionId();

    void SetCustomerUserId(string id);

    /// <summary>Only the first call counts.</summary>
    void StartSdk();
}
