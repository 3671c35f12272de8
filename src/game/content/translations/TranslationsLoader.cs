/*
 * Applies the cached translations at start, then downloads the current ones and, if they are valid
 * and not the same file, applies and caches them too. Start launches LoadAsync without waiting for
 * it, and Dispose cancels it through the shared token source. A failed download is only logged and
 * leaves the strings as they are.
 */
namespace Game.Content;

/// <summary>Lays the back end's texts over the app's own: first those from the last start, then the new ones.</summary>
public sealed class TranslationsLoader(
    ITranslationsResource resource,
    ITranslationsCache cache,
    ILocalizationService localizationService) : IOnStart, IDisposable
{
    const int NoConnectionStatus = 408;
    const int CancelledStatus = 499;

    readonly CancellationTokenSource cts = new();

    public void Start() => LoadAsync(cts.Token).Forget();

    public void Dispose()
    {
        cts.Cancel();
        cts.Dispose();
    }

    async Task LoadAsync(CancellationToken token)
    {
        try
        {
            // Runs before the first await, so the cached strings are applied before Start returns.
            var applied = ApplyCached();
            var response = await resource.GetTranslationsCsv(token);
            if (response is not { Success: true, Data: { IsValid: true } downloaded })
            {
                ReportFailure(response, applied is null ? "bundled" : "cached");
                return;
            }

            // Compares with what was applied, not with what was loaded: if applying the cached
            // strings failed, this is null and the download is applied even with the same tag.
            if (downloaded.IsSameFileAs(applied))
                return;
            localizationService.ApplyRemoteStrings(downloaded.TextsByLocale);
            // Comes after applying, so strings that made it throw are not cached for the next
            // start.
            cache.Save(downloaded);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Debug.LogError("[Translations] Applying the downloaded strings failed");
            Debug.LogException(failure);
        }
    }

    TranslationsModel? ApplyCached()
    {
        if (cache.Load() is not { } cached)
            return null;
        try
        {
            localizationService.ApplyRemoteStrings(cached.TextsByLocale);
            return cached;
        }
        catch (Exception failure)
        {
            Debug.LogError("[Translations] Applying the cached strings failed");
            Debug.LogException(failure);
            return null;
        }
    }

    static void ReportFailure(Response response, string kept)
    {
        if (response.Success)
        {
            Debug.LogError($"[Translations] Keeping the {kept} strings, the downloaded file has no English strings");
            return;
        }

        var line = $"[Translations] Keeping the {kept} strings, download failed: {response.ErrorMessage ?? response.ExceptionMessage}";
        // One matching code is enough: 500 together with 408 is still a warning.
        if (response.ErrorCodes.Count == 0 || response.ErrorCodes.Any(code => code is NoConnectionStatus or CancelledStatus))
            Debug.LogWarning(line);
        else
            Debug.LogError(line);
    }
}
