/*
 * Checks when the app sends the marketing attribution of a player and with which push token. The
 * test class is itself the token provider, and Sent reads the bodies of this one call from the
 * sample back end. Sending starts with the sign-in message and needs the loop to run, which Change
 * does after each new token.
 */
using System.Net;
using Autofac;
using Xunit;

namespace Game.Tests.Analytics;

public class MarketingAttributionTests : AppTest, IPushTokenProvider
{
    const string Call = "PATCH /api/player/marketing-attribution";

    public event Action<string>? TokenChanged;

    public string? Token { get; private set; } = "token-1";

    List<string> Sent => [.. App.BackEnd.Sent.Where(sent => sent.Call == Call).Select(sent => sent.Body)];

    [Fact]
    public void A_sign_in_tells_where_the_player_came_from_and_a_new_push_token_is_told_once()
    {
        App.BackEnd.Answers(Call, new { status = "ok" });
        Change("token-0");
        // Before the sign-in nothing is sent, yet the body sent afterwards holds this token.
        Assert.Empty(Sent);

        Mediator.Raise(new UserLoggedIn());
        Run(4);
        Assert.Contains("token-0", Assert.Single(Sent));
        Change("token-2");
        // The same token again adds no call, so the count stays at one for the sign-in and one for
        // token-2.
        Change("token-2");
        Assert.Equal(2, Sent.Count);
        Mediator.Raise(new UserLoggedOut());
        Change("token-3");
        Assert.Equal(2, Sent.Count);
    }

    [Fact]
    public void A_body_that_is_refused_gets_smaller_and_brings_no_push_token_again()
    {
        App.BackEnd.Fails(Call, HttpStatusCode.BadRequest);
        Mediator.Raise(new UserLoggedIn());
        // Long enough for all the repeated tries, 12 calls in all.
        Run(30);
        // Each of the three is sent four times: such an answer may pass by itself.
        Assert.Equal(3, Sent.Distinct().Count());
        Assert.Contains("token-1", Sent[0]);
        Assert.DoesNotContain("deviceModel", Sent[^1]);
        var before = Sent.Count;
        Change("token-2");
        Assert.Equal(before, Sent.Count);
    }

    Task<string?> IPushTokenProvider.GetTokenAsync(TimeSpan timeout, CancellationToken cancellation) => Task.FromResult(Token);

    protected override void Configure(ContainerBuilder builder) => builder.RegisterInstance<IPushTokenProvider>(this).ExternallyOwned();

    void Change(string token)
    {
        // Set before the event, so a listener that reads the property gets the same token as its
        // argument.
        Token = token;
        TokenChanged?.Invoke(token);
        Run(4);
    }
}
