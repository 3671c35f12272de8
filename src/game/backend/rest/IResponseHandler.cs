namespace Game.Backend;

/// <summary>Says what an answer means: its data, or an <see cref="ApiException"/>.</summary>
public interface IResponseHandler
{
    /// <param name="message">What the JSON reader had to say when the body could not be read.</param>
    T? HandleResponse<T>(HttpRequest request, HttpResponse response, out string? message);
}
