/*
 * Builds REST services in layers around shared parts. The innermost is a RestService,
 * JentriRestService adds the envelope and the messages, and AuthorisedRestService adds the token.
 * Each Get method makes a new service, but all of them use the same line, cache, coalescer and
 * guard. The cache is loaded in the constructor, saved on loss of focus and on Dispose, and
 * emptied when the user logs out.
 */
namespace Game.Backend;

public interface IRestFactory
{
    /// <summary>A plain service. Without a base address it asks the back end; with an empty one every path is a full address.</summary>
    IRestService GetRestService(IRetryPolicy? policy = null, string? baseUrl = null);

    IJentriRestService GetJentriRestService(IRetryPolicy? policy = null);

    /// <summary>The same with the player's access token, when there is one.</summary>
    IJentriRestService GetAuthorisedRestService(IRetryPolicy? policy = null);
}

/// <summary>Makes every REST service of the app, and owns what they share: the line, the cache, the guard.</summary>
public sealed class RestFactory : IRestFactory, IDisposable
{
    readonly IHttpService http;
    readonly IResponseMessageProcessor messageProcessor;
    readonly ClientInfo client;
    readonly IResponseHandler defaultHandler = new DefaultResponseHandler();
    readonly IRetryPolicy defaultPolicy = new ThrowPolicy();
    /// <summary>
    /// Shared by the services, so equal GETs can join even when they come from different ones.
    /// </summary>
    readonly IRequestCoalescer coalescer = new RequestCoalescer();
    readonly IRestCache restCache;
    readonly RestCacheCaretaker restCacheCaretaker;
    readonly IRequestGuard requestGuard;

    public RestFactory(
        IHttpService http,
        IResponseMessageProcessor messageProcessor,
        ClientInfo client,
        TimeProvider clock,
        IConnectionIssueController connectionIssueController,
        INetworkConnectionSettingsService networkConnectionSettings,
        CancellationToken ended = default)
    {
        this.http = http;
        this.messageProcessor = messageProcessor;
        this.client = client;
        restCache = new RestCache(() => clock.GetUtcNow().UtcDateTime);
        restCacheCaretaker = new RestCacheCaretaker(new RestCacheOriginator(restCache));
        // Done before any service can be handed out, so the first lookup already sees the saved
        // entries.
        restCacheCaretaker.Load();
        requestGuard = new InternetReachabilityGuard(connectionIssueController, networkConnectionSettings);
        Application.FocusChanged += OnFocusChanged;
        Mediator.Subscribe<UserLoggedOut>(_ => Forget(), ended);
    }

    public IRestService GetRestService(IRetryPolicy? policy = null, string? baseUrl = null) =>
        CreateRestService(baseUrl, defaultHandler, policy);

    /// <summary>
    /// The null base address selects the back end's own.
    /// </summary>
    public IJentriRestService GetJentriRestService(IRetryPolicy? policy = null) =>
        new JentriRestService(CreateRestService(null, new JentriResponseHandler(defaultHandler), policy), client, messageProcessor);

    public IJentriRestService GetAuthorisedRestService(IRetryPolicy? policy = null) =>
        new AuthorisedRestService(GetJentriRestService(policy));

    /// <summary>
    /// Saves before it clears, since the other order would save an empty cache. The focus handler
    /// is removed because a static event would otherwise keep this object alive.
    /// </summary>
    public void Dispose()
    {
        restCacheCaretaker.Save();
        restCache.Clear();
        Application.FocusChanged -= OnFocusChanged;
    }

    /// <summary>
    /// Only null asks for the back end's address. An empty string is kept, which is what makes full
    /// addresses as paths possible.
    /// </summary>
    RestService CreateRestService(string? baseUrl, IResponseHandler handler, IRetryPolicy? policy) =>
        new(http, baseUrl ?? client.BackEndUrl(), handler, coalescer, policy ?? defaultPolicy, restCache, requestGuard);

    void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            restCacheCaretaker.Save();
    }

    /// <summary>
    /// Both must be cleared: the constructor fills the cache through the caretaker, so entries left
    /// there could come back for the next player.
    /// </summary>
    void Forget()
    {
        restCache.Clear();
        restCacheCaretaker.Clear();
    }
}
