/*
 * Checks which address GameLinksModel gives for the terms, and that an update without an answer
 * holds it up only briefly.
 */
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

    [Fact]
    public void A_silent_back_end_is_waited_for_only_a_little()
    {
        Loop.Reset();
        var links = new GameLinksModel();
        links.SetUpdating(true);
        var link = links.GetAsync(LinkType.Terms);
        // The wait has to end between 4 and 6 s of loop time, and with a link: a canceled or
        // failed task is not completed successfully.
        Loop.Step(4);
        Assert.False(link.IsCompleted);
        Loop.Step(2);
        Assert.True(link.IsCompletedSuccessfully);
    }
}
