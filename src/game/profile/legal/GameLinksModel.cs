using Engine;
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

    [JsonProperty("privacyUrl")]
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
    private const string DefaultTerms = "https://jentri.example/legal/terms";
    private const string DefaultPrivacy = "https://jentri.example/legal/privacy";
    private const string DefaultDisclosureForm = "https://jentri.example/legal/disclosure";
    private const string DefaultWageringRules = "https://jentri.example/legal/wagering";

    private readonly Dictionary<LinkType, string> _urls;
    private bool _isUpdating;

    public GameLinksModel() => _urls = new()
    {
        [LinkType.Terms] = DefaultTerms,
        [LinkType.Privacy] = DefaultPrivacy,
        [LinkType.DisclosureForm] = DefaultDisclosureForm,
        [LinkType.WageringRules] = DefaultWageringRules,
    };

    public GameLinksModel(TermsPrivacyDto? dto) => _urls = new()
    {
        [LinkType.Terms] = OrDefault(dto?.TermsOfUseUrl, DefaultTerms),
        [LinkType.Privacy] = OrDefault(dto?.PrivacyUrl, DefaultPrivacy),
    };

    public async Task<string> GetAsync(LinkType type)
    {
        await Wait.Until(() => !_isUpdating);
        if (_urls.TryGetValue(type, out var url))
            return url;
        Debug.LogWarning($"no link for {type}");
        return "";
    }

    public void ApplyNewData(GameLinksModel fetched)
    {
        foreach (var (type, url) in fetched._urls)
            _urls[type] = url;
    }

    public void SetUpdating(bool updating) => _isUpdating = updating;

    // A link that leads nowhere is worse than the page that came with the app.
    private static string OrDefault(string? url, string other) => string.IsNullOrWhiteSpace(url) ? other : url;
}
