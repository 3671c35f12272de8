using Newtonsoft.Json;

namespace Game.Profile;

public enum LinkType
{
    Terms,
    Privacy,
    DisclosureForm,
    WageringRules,
}

public sealed class TermsPrivacyDto
{
    [JsonProperty("termsUrl")]
    public string? TermsOfUseUrl { get; init; }

    public string? PrivacyUrl { get; init; }
}

public interface IGameLinksModel
{
    /// <summary>The address of a legal page; waits for the back end's word on it while that is under way.</summary>
    Task<string> GetAsync(LinkType type);
}

public interface IGameLinksInternal : IGameLinksModel
{
    void ApplyNewData(GameLinksModel fetched);

    void SetUpdating(bool updating);
}

public sealed class GameLinksModel : IGameLinksInternal
{
    const string DefaultTerms = "https://jentri.example/legal/terms";
    const string DefaultPrivacy = "https://jentri.example/legal/privacy";
    const string DefaultWageringRules = "https://jentri.example/legal/wagering";

    /// <summary>A silent back end must not make buttons wait: the pages that came with the app will do.</summary>
    const double LongestWaitSeconds = 5;

    readonly Dictionary<LinkType, string> urls;
    double waitEnds;

    public GameLinksModel() => urls = new()
    {
        [LinkType.Terms] = DefaultTerms,
        [LinkType.Privacy] = DefaultPrivacy,
        [LinkType.DisclosureForm] = DisclosurePage,
        [LinkType.WageringRules] = DefaultWageringRules,
    };

    public GameLinksModel(TermsPrivacyDto? dto) => urls = new()
    {
        [LinkType.Terms] = OrDefault(dto?.TermsOfUseUrl, DefaultTerms),
        [LinkType.Privacy] = OrDefault(dto?.PrivacyUrl, DefaultPrivacy),
    };

    static string DisclosurePage => new Uri(new Uri(AppDeclinationManager.AppDeclination.ActiveUrl), AppDeclinationManager.AppDeclination.DisclosurePage).AbsoluteUri;

    public async Task<string> GetAsync(LinkType type)
    {
        await Wait.Until(() => Clock.Now >= waitEnds);
        if (urls.TryGetValue(type, out var url))
            return url;
        Debug.LogWarning($"no link for {type}");
        return "";
    }

    public void ApplyNewData(GameLinksModel fetched)
    {
        foreach (var (type, url) in fetched.urls)
            urls[type] = url;
    }

    public void SetUpdating(bool updating) => waitEnds = updating ? Clock.Now + LongestWaitSeconds : 0;

    // A link that leads nowhere is worse than the page that came with the app.
    static string OrDefault(string? url, string other) => string.IsNullOrWhiteSpace(url) ? other : url;
}
