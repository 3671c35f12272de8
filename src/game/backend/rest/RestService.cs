/*
 * Carries a request from the caller's arguments to a typed result. Send builds the request, and
 * SendRequestAndHandleAsync looks in the cache once and then loops over guard, exchange, reading
 * and retry decision until one of them ends the call. SendCoalescedAsync picks the way: a cached
 * body without any exchange, a joined exchange for a GET, or a separate one for other methods.
 * Both kinds of exchange end in SendAndCacheAsync, which calls the line and consults the cache
 * with the answer.
 */
namespace Game.Backend;

/// <summary>One call: guard, cache, shared exchange, reading of the answer, and the retry chain for what failed.</summary>
public sealed class RestService(
    IHttpService http,
    string baseUrl,
    IResponseHandler responseHandler,
    IRequestCoalescer coalescer,
    IRetryPolicy? retryPolicy = null,
    IRestCache? restCache = null,
    IRequestGuard? requestGuard = null) : IRestService
{
    public Task<RestResult<T>> Send<T>(
        HttpMethod method,
        string path,
        object? payload,
        IDictionary<string, string?>? headers,
        IReadOnlyDictionary<string, string?>? query,
        CancellationToken token)
    {
        // A copy: what is added on the way must not appear in the caller's own map.
        var ownHeaders = HeaderUtility.MergeHeaders(headers, null);
        return SendRequestAndHandleAsync<T>(new HttpRequest(method, baseUrl, path, ToPayload(payload), ownHeaders, query), token);
    }

    /// <summary>
    /// A string is sent as it stands, without JSON quotes. Other objects are written by Json, in
    /// camel case.
    /// </summary>
    static HttpPayload ToPayload(object? payload) => payload switch
    {
        HttpPayload ready => ready,
        null => default,
        string text => HttpPayload.FromText(text),
        _ => HttpPayload.FromJson(Json.Write(payload)),
    };

    async Task<RestResult<T>> SendRequestAndHandleAsync<T>(HttpRequest request, CancellationToken token)
    {
        // Lives outside the loop, so that what the policies count here carries over from one try
        // to the next.
        var policyAttempts = new Dictionary<string, int>(StringComparer.Ordinal);
        var cacheDecision = CacheDecision.Miss;
        // Looked up once, so each retry works with the same decision. Other methods keep Miss and
        // never read from the cache here.
        if (request.Method == HttpMethod.Get && restCache is not null)
        {
            cacheDecision = restCache.Lookup(request.BuildUrl());
            if (cacheDecision.Revalidate)
                request.Headers!["If-None-Match"] = cacheDecision.Tag;
        }

        // Sets no limit of its own: the policy must stop the retries. Attempt is 1 on the first
        // try and 2 after one retry.
        for (var attempt = 1; ; attempt++)
        {
            // Asked again on every turn, as the connection may have gone during the delay.
            if (!await PassGuardAsync(request, token))
                return new RestResult<T>(false, request, default, ErrorHandled: true);

            // Declared outside the try because the ReturnDefault arm reads it. If the exchange
            // itself threw, it still has its default value.
            var response = default(HttpResponse);
            string? message = null;
            try
            {
                response = await SendCoalescedAsync(request, cacheDecision, token);
                var data = responseHandler.HandleResponse<T>(request, response, out message);
                Debug.Log(RestMessageUtils.GetPrettyResponse(request, response));
                return new RestResult<T>(response.Success, request, data, Headers: response.Headers);
            }
            catch (ApiException failure)
            {
                Debug.LogWarning(RestMessageUtils.GetExceptionMessage(failure, request, message));
                var decision = retryPolicy is null
                    ? RetryDecision.Throw()
                    : await retryPolicy.EvaluateAsync(new RestRetryContext(request, failure, attempt, policyAttempts), token);
                switch (decision.Action)
                {
                    case RetryAction.Retry:
                        // A zero delay tries again at once.
                        if (decision.Delay > TimeSpan.Zero)
                            await Wait.Seconds(decision.Delay.TotalSeconds, token);
                        // Leaves only the switch, and the loop goes on with the next attempt.
                        break;
                    case RetryAction.HandledError:
                        return new RestResult<T>(false, request, default, ErrorHandled: true);
                    case RetryAction.ReturnDefault:
                        // Needs a T with a parameterless constructor. For an envelope it gives one
                        // without data or errors.
                        return new RestResult<T>(response.Success, request, Activator.CreateInstance<T>());
                    default:
                        // Rethrows the caught exception with its stack trace. A missing policy
                        // also ends here.
                        throw;
                }
            }
        }
    }

    /// <summary>
    /// Repeats while the guard says Retry, which does not raise the attempt count. Proceed gives
    /// true, Abort gives false, and no guard counts as Proceed.
    /// </summary>
    async Task<bool> PassGuardAsync(HttpRequest request, CancellationToken token)
    {
        while (requestGuard is not null)
        {
            var decision = await requestGuard.EvaluateAsync(request, token);
            if (decision != RequestGuardDecision.Retry)
                return decision == RequestGuardDecision.Proceed;
        }

        return true;
    }

    Task<HttpResponse> SendCoalescedAsync(HttpRequest request, CacheDecision cacheDecision, CancellationToken token)
    {
        var url = request.BuildUrl();
        // The made-up answer has status 200, so the response handler reads the cached body like a
        // fresh one.
        if (cacheDecision.ServeBody)
        {
            Debug.Log("[RestCache] used Cache-Control value for " + url);
            return Task.FromResult(new HttpResponse(true, 200, "Cache-Control value", url, cacheDecision.Body, null));
        }

        // Changes are not joined, since two equal POSTs may both be meant.
        if (request.Method != HttpMethod.Get)
            return SendChangeAsync(request, token);

        // The next player must not join a request of the one who has just left.
        var key = $"{restCache?.Generation} {url}";
        // The work gets workToken rather than the token of this caller, because others may be
        // waiting for the same exchange.
        return coalescer.RunOrWait(key, workToken => SendAndCacheAsync(request, workToken), token);
    }

    async Task<HttpResponse> SendChangeAsync(HttpRequest request, CancellationToken token)
    {
        try
        {
            // The await is needed: without it the finally block would run while the exchange is
            // still under way.
            return await SendAndCacheAsync(request, token);
        }
        finally
        {
            // Runs after a failure or cancellation too, as the change may have taken place all the
            // same.
            coalescer.StartAnew();
        }
    }

    async Task<HttpResponse> SendAndCacheAsync(HttpRequest request, CancellationToken token)
    {
        // Read before the exchange, so that the cache is told which generation the request belongs
        // to even if it changes during the wait.
        var generation = restCache?.Generation ?? 0;
        var response = await http.SendAsync(request, token);
        // The answer goes back untouched when there is no cache, when the cache offers nothing, or
        // when its body is empty.
        if (restCache is null || !restCache.GetOrAdd(response, generation, out var cachedBody) || string.IsNullOrEmpty(cachedBody))
            return response;

        Debug.Log("[RestCache] used ETag cached value for " + response.Url);
        // Puts the cached body into the answer, which the response handler then reads as if it had
        // come over the line.
        return new HttpResponse(response, cachedBody);
    }
}
