using Game.Profile;
using Xunit;

namespace Game.Tests.Profile;

public sealed class LegalLinksTests
{
    [Theory]
    [InlineData(null, "https://jentri.example/legal/terms")]
    [InlineData(" ", "https://jentri.example/legal/terms")]
    [InlineData("https://other.example", "https://other.example")]
    public async Task Only_a_real_address_replaces_the_page_that_came_with_the_app(string? sent, string shown)
    {
        var links = new GameLinksModel();
        links.ApplyNewData(new GameLinksModel(new TermsPrivacyDto { TermsOfUseUrl = sent }));
        Assert.Equal(shown, await links.GetAsync(LinkType.Terms));
    }
}
