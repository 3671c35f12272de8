/*
 * Starts one request per source at once and returns the time from the first that has one, read
 * from the answer's Date header. AskAsync turns HTTP failures and cancellation into null, so
 * FetchAsync also returns null, without throwing, when the caller's token is cancelled; the caller
 * has to check that token itself.
 */
using System.Net.Http.Headers;

namespace Game.Platform;

/// <summary>Asks several servers for the time and takes the first answer.</summary>
public sealed class OnlineTimeManager
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);
    static readonly HttpClient Http = Network.NewClient(Patience);

    readonly string[] sources = ["/time/one", "/time/two"];

    /// <summary>The time within half a second; null when no server tells it.</summary>
    public async Task<DateTimeOffset?> FetchAsync(CancellationToken token)
    {
        using var race = CancellationTokenSource.CreateLinkedTokenSource(token);
        race.CancelAfter(Patience);
        // Answers come in the order of completion, so a source that fails quickly does not end the
        // race for a slower good one.
        await foreach (var answer in Task.WhenEach(sources.Select(source => AskAsync(source, race.Token))))
        {
            if (await answer is not { } time)
                continue;
            await race.CancelAsync();
            return time;
        }
        return null;
    }

    static async Task<DateTimeOffset?> AskAsync(string source, CancellationToken token)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, AppDeclinationManager.AppDeclination.ActiveUrl + source);
            request.Headers.CacheControl = new CacheControlHeaderValue { NoCache = true };
            // The headers are enough, as the body is not read.
            using var response = await Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, token);
            response.EnsureSuccessStatusCode();
            // Age counts the seconds that the answer lay in a cache: 12:00:07 with an Age of 3
            // gives 12:00:10.5.
            if (response.Headers.Date is not { } date)
                throw new HttpRequestException("the answer has no date");
            // The header leaves out the part of the second that has gone by.
            return date + (response.Headers.Age ?? TimeSpan.Zero) + TimeSpan.FromSeconds(0.5);
        }
        catch (HttpRequestException failure)
        {
            Debug.LogWarning($"[AppTime] {source}: {failure.Message}");
            return null;
        }
        catch (OperationCanceledException)
        {
            return null;
        }
    }
}
