/*
 * Turns four system events into changes of the home-screen widget. A login sets the texts and asks
 * the back end for the last match; a started match writes the present time, a logout clears it,
 * and a change of language sets the texts again. Every change is followed by a reload, without
 * which it is not seen. The sync field lets a newer event overtake a history request that is still
 * under way.
 */
namespace Game.Platform;

/// <summary>Keeps the widget in the player's language, and lets it know when he last played.</summary>
public sealed class HomeWidgetService(IHomeWidgetBridge bridge, IEndpointResource endpoints, IAppTimeService time, CancellationToken ended) : IOnStart
{
    const int HistoryPage = 1, HistoryLimit = 1;

    readonly Latest sync = new(ended);

    public void Start()
    {
        On<UserLoggedIn>(() =>
        {
            PushTexts();
            SyncLastPlayedAsync(sync.Start()).Forget();
        });
        On<LocalizationChanged>(PushTexts);
        On<PlayerMatchStarted>(() =>
        {
            // Stopped before the write, so that a late history answer cannot replace the new time
            // with an older one.
            sync.Stop();
            bridge.SetLastPlayedAt(new DateTimeOffset(time.CurrentServerTime).ToUnixTimeMilliseconds());
            bridge.Reload();
        });
        On<UserLoggedOut>(() =>
        {
            sync.Stop();
            bridge.ClearLastPlayedAt();
            bridge.Reload();
        });
    }

    // Signing in and playing go on whatever becomes of the widget.
    void On<T>(Action change)
        where T : ISystemEvent => Mediator.Subscribe<T>(_ =>
    {
        // Catches only what the change throws at once; the history request runs on by itself after
        // Forget.
        try
        {
            change();
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[HomeWidget] The widget could not be changed: " + failure.Message);
        }
    }, ended);

    void PushTexts()
    {
        bridge.SetTexts(new(
            LocalizationService.Get(LocKeys.Widget.NotPlayedTitle),
            LocalizationService.Get(LocKeys.Widget.NotPlayedButton),
            LocalizationService.Get(LocKeys.Widget.PlayedTitle),
            LocalizationService.Get(LocKeys.Widget.PlayedButton)));
        bridge.Reload();
    }

    async Task SyncLastPlayedAsync(CancellationToken token)
    {
        var response = await endpoints.GetMatchHistory(HistoryPage, HistoryLimit, token);
        // A match that has started meanwhile is newer, and whoever has left is not to be remembered.
        if (token.IsCancellationRequested)
            return;
        if (!response.Success)
        {
            Debug.LogWarning("[HomeWidget] Match history failed, keeping the last played time: " + response.ErrorMessage);
            return;
        }

        // An empty history gives 0, which clears the time; a timestamp from 1 up is set.
        var last = response.Data!.Matches.Select(match => match.Timestamp).DefaultIfEmpty().Max();
        if (last < 1)
            bridge.ClearLastPlayedAt();
        else
            bridge.SetLastPlayedAt(last);
        bridge.Reload();
    }
}
