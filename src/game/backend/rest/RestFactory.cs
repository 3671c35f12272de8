using Engine;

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
    private readonly IHttpService _http;
    private readonly IResponseMessageProcessor _messageProcessor;
    private readonly ClientInfo _client;
    private readonly IResponseHandler _defaultHandler = new DefaultResponseHandler();
    private readonly IRetryPolicy _defaultPolicy = new ThrowPolicy();
    private readonly IRequestCoalescer _coalescer = new RequestCoalescer();
    private readonly IRestCache _restCache;
    private readonly RestCacheCaretaker _restCacheCaretaker;
    private readonly IRequestGuard _requestGuard;

    public RestFactory(
        IHttpService http,
        IResponseMessageProcessor messageProcessor,
        ClientInfo client,
        TimeProvider clock,
        IConnectionIssueController connectionIssueController,
        INetworkConnectionSettingsService networkConnectionSettings)
    {
        _http = http;
        _messageProcessor = messageProcessor;
        _client = client;
        _restCache = new RestCache(() => clock.GetUtcNow().UtcDateTime);
        _restCacheCaretaker = new RestCacheCaretaker(new RestCacheOriginator(_restCache));
        _restCacheCaretaker.Load();
        _requestGuard = new InternetReachabilityGuard(connectionIssueController, networkConnectionSettings);
        Application.FocusChanged += OnFocusChanged;
        Mediator.Subscribe<UserLoggedOut>(OnUserLoggedOut);
    }

    public IRestService GetRestService(IRetryPolicy? policy = null, string? baseUrl = null) =>
        CreateRestService(baseUrl, _defaultHandler, policy);

    public IJentriRestService GetJentriRestService(IRetryPolicy? policy = null) =>
        new JentriRestService(CreateRestService(null, new JentriResponseHandler(_defaultHandler), policy), _client, _messageProcessor);

    public IJentriRestService GetAuthorisedRestService(IRetryPolicy? policy = null) =>
        new AuthorisedRestService(GetJentriRestService(policy));

    public void Dispose()
    {
        _restCacheCaretaker.Save();
        _restCache.Clear();
        Application.FocusChanged -= OnFocusChanged;
        Mediator.UnSubscribe<UserLoggedOut>(OnUserLoggedOut);
    }

    private RestService CreateRestService(string? baseUrl, IResponseHandler handler, IRetryPolicy? policy) =>
        new(_http, baseUrl ?? _client.BackEndUrl(), handler, _coalescer, policy ?? _defaultPolicy, _restCache, _requestGuard);

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            _restCacheCaretaker.Save();
    }

    private void OnUserLoggedOut(UserLoggedOut _)
    {
        _restCache.Clear();
        _restCacheCaretaker.Clear();
    }
}
