/*
 * Downloads the translations as CSV or JSON and wraps them in a TranslationsModel. Both public
 * methods run through GetTranslations and differ in the format they ask for and in the function
 * that turns the body into dictionaries. A FormatException or an ApiException becomes a failed
 * response; other exceptions reach the caller.
 */
namespace Game.Content;

public interface ITranslationsResource
{
    Task<Response<TranslationsModel>> GetTranslationsCsv(CancellationToken token);

    Task<Response<TranslationsModel>> GetTranslationsJson(CancellationToken token);
}

public sealed class TranslationsResource(IRestFactory factory) : ITranslationsResource
{
    const string Address = "/api/app-config/translations";

    readonly IRestService rest = factory.GetRestService(new DelayedRetryPolicy(2, Delay.Constant(2000), new ThrowPolicy()));

    /// <summary>
    /// A missing body is parsed as empty text, which the parser rejects, so it ends as a failed
    /// response.
    /// </summary>
    public Task<Response<TranslationsModel>> GetTranslationsCsv(CancellationToken token) =>
        GetTranslations<string>("csv", body => TranslationsCsvParser.Parse(body ?? ""), token);

    /// <summary>
    /// The body already has the right shape. A null one gives a successful response whose model is
    /// not valid, so callers have to check IsValid as well.
    /// </summary>
    public Task<Response<TranslationsModel>> GetTranslationsJson(CancellationToken token) =>
        GetTranslations<Dictionary<string, Dictionary<string, string>?>>("json", texts => texts, token);

    async Task<Response<TranslationsModel>> GetTranslations<T>(
        string format, Func<T?, Dictionary<string, Dictionary<string, string>?>?> read, CancellationToken token)
    {
        try
        {
            var query = new Dictionary<string, string?> { ["format"] = format };
            var result = await rest.Get<T>(Address, query: query, token: token);
            return result.Success
                ? new(new TranslationsModel(read(result.Data), result.Headers?.GetValueOrDefault("etag")))
                : new(new TranslationsModel(null, null), success: false);
        }
        catch (FormatException failure)
        {
            // It quotes the first line, which may be the whole page of a hotel's Wi-Fi.
            var problem = RestMessageUtils.GetPrettyBody(failure.Message);
            // The status is 200 because the body is read only after the request has succeeded.
            return new(new ApiException(
                NetworkErrorType.DeserializationError, 200, "Unreadable translations file: " + problem, Address, null));
        }
        catch (ApiException failure)
        {
            return new(failure);
        }
    }
}
