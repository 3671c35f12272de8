/*
 * Reports the app and the latest customer id to the hosted attribution service and keeps the
 * installation id that it answers. Ids and the start itself pass through one queue, whose entries
 * SendAsync receives as a list. Until an answer has come, installId stays null.
 */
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

public sealed class AttributionSdkWrapper : IAttributionSdkWrapper
{
    readonly HostedQueue<string?> customerIds;
    string? installId;
    bool isStarted;

    public AttributionSdkWrapper() => customerIds = new(SendAsync);

    public string AppId => AppDeclinationManager.AppDeclination.BundleId;

    public string? GetAttributionId() => installId;

    public void SetCustomerUserId(string id) => customerIds.Add(id);

    public void StartSdk()
    {
        if (isStarted)
            return;
        isStarted = true;
        // Stands for the start itself, so that the queue has an entry even when no customer id was
        // set.
        customerIds.Add(null);
        customerIds.Start();
    }

    async Task SendAsync(IReadOnlyList<string?> ids)
    {
        // The last id wins and nulls are skipped: "a", null, "b" sends "b", a lone null sends no
        // id.
        var answer = await HostedConnection.CallAsync<Answer>(HttpMethod.Post, "attribution", new { appId = AppId, customerId = ids.LastOrDefault(id => id is not null) });
        installId = answer!.InstallId;
    }

    sealed record Answer(string InstallId);
}
