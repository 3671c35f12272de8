/*
 * Connects a remote setting to PriceFormatter.DefaultPlacement. Initialise hands Apply to the
 * setting as its handler; Apply changes the shared placement and raises PriceFormatChanged only
 * when the value differs. Dispose does nothing if Initialise has not run.
 */
namespace Game.Shop;

/// <summary>Keeps the side on which prices have their symbol as remotely configured; an unusable value changes nothing.</summary>
public sealed class PriceFormatSettingsService(IRemoteConfig remoteConfig) : IOnInitialise, IDisposable
{
    const string RemoteKey = "price_currency_placement", LocaleValue = "locale", CurrencyValue = "currency";

    RemoteSetting? setting;

    public void Initialise() => setting = new(remoteConfig, RemoteKey, Apply);

    public void Dispose() => setting?.Dispose();

    static void Apply(string value)
    {
        // Case and outer spaces are ignored, so " Locale " counts; other text gives null and leads
        // to the warning.
        CurrencyPlacementSource? placement = value.Trim().ToLowerInvariant() switch
        {
            LocaleValue => CurrencyPlacementSource.Locale,
            CurrencyValue => CurrencyPlacementSource.Currency,
            _ => null,
        };
        if (placement is not { } chosen)
        {
            Debug.LogWarning($"[PriceFormatSettings] Invalid {RemoteKey} value: {value}. Keeping {PriceFormatter.DefaultPlacement}.");
        }
        else if (chosen != PriceFormatter.DefaultPlacement)
        {
            // Set before the event, so that handlers which format prices again already get the new
            // placement.
            PriceFormatter.DefaultPlacement = chosen;
            Mediator.Raise(new PriceFormatChanged());
        }
    }
}
