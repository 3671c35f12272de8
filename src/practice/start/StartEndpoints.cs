/*
 * Serves the app's startup settings, legal links, translations, maintenance state and two plain
 * connection checks. Version limits and maintenance are read from SwitchBoard.Current while a
 * request is handled, so a changed switch needs no restart. Every route is marked Public, and each
 * but the trace names its caching rule.
 */
using Practice.Control;
using Practice.Rules;

namespace Practice.Start;

/// <summary>What the app asks before anyone has signed in.</summary>
public static class StartEndpoints
{
    public static void MapStart(this RouteGroupBuilder game)
    {
        game.MapGet("/api/app-config/startup", (SwitchBoard switches) => new
        {
            AppVersion = new
            {
                switches.Current.MinSupportedVersion,
                switches.Current.MinRecommendedVersion,
                StoreUrl = "https://store.example/jentri",
                switches.Current.SoftUpdateIntervalMinutes,
            },
        }).Public().Caches(Caching.Shared);

        game.MapGet("/api/app-config/terms-privacy", (Site site) => new
        {
            TermsUrl = $"{site.Address}/legal/terms",
            PrivacyUrl = $"{site.Address}/legal/privacy",
        }).Public().Caches(Caching.Shared);

        // Without a format the answer is CSV. The match is exact, so "JSON" in capitals is refused
        // as bad input.
        game.MapGet("/api/app-config/translations", (Texts texts, string format = "csv") => format switch
        {
            "csv" => new Bare(texts.AsCsv(), "text/csv; charset=utf-8"),
            "json" => new Bare(texts.AsJson(), "application/json; charset=utf-8"),
            _ => throw Refusal.BadInput(),
        }).Public().Caches(Caching.Texts);

        // Outside maintenance Enabled is false, and Message and ExpectedEndAt are null.
        game.MapGet("/api/maintenance", (SwitchBoard switches) => new
        {
            Enabled = switches.Current.Maintenance is not null,
            switches.Current.Maintenance?.Message,
            switches.Current.Maintenance?.ExpectedEndAt,
        }).Public().Caches(Caching.None);

        game.MapGet("/api/ping", () => new { }).Public().Caches(Caching.None);

        game.MapGet("/cdn-cgi/trace", () => Results.Text("colo=LOCAL\nloc=US\n")).Public();
    }
}
