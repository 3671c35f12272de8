namespace Game.Backend;

public interface IHttpService
{
    /// <summary>Answers with a response whatever happens on the line; only a request without any address throws.</summary>
    Task<HttpResponse> SendAsync(HttpRequest request, CancellationToken token = default);
}
