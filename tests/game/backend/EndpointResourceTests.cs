/*
 * Follows one guest through a real sign-in against the test server, then through the game lists,
 * the entry into a game and both histories. The tokens from the login go into TokenStorage, where
 * the later calls find them, so they must be saved before the resource is used. The refresh
 * context has to be initialised before the access token is spoilt, as the calls after that depend
 * on a new one.
 */
using Practice.Tests;
using Xunit;

namespace Game.Tests.Backend;

public sealed class EndpointResourceTests
{
    [Fact]
    public async Task A_player_finds_a_game_enters_it_and_stays_signed_in()
    {
        await using var server = await TestServer.StartAsync();
        await server.SwitchAsync(new { wheelGame = true });
        var identity = await new TestApp(server).IdentityAsync("guest");
        using var client = new TestClient(server.Address);
        var login = Run(() => client.Factory.GetJentriRestService().Post<RefreshTokenDto>("/api/auth/login", identity));
        Assert.True(login.Success, login.ExceptionMessage);
        // The validity of the tokens is judged by the client's clock, so it is set to the present
        // first.
        client.Clock.Now = DateTimeOffset.UtcNow;
        var pair = new RefreshTokenModel(login.Data);
        Assert.True(pair.IsValid(client.Clock.Now));
        TokenStorage.SaveAccessToken(pair.AccessToken!);
        TokenStorage.SaveRefreshToken(pair.RefreshToken!);

        var neighbours = new Neighbours();
        // Gives the refresh context and the resource a builder each, over the same factory.
        RestServiceBuilder Builder() => new(client.Factory, neighbours, client.ConnectionIssues, new ResponseMessageProcessor(), neighbours, neighbours);
        using var refresh = new RefreshTokenSyncContext(Builder(), client.Clock);
        refresh.Initialise();
        IEndpointResource resource = new EndpointResource(Builder());

        var all = Run(() => resource.GetAvailableGames("CASH", includeFilter: false)).Data!.Games;
        var gems = Run(() => resource.GetAvailableGames("GEMS", includeFilter: true)).Data!.Games;
        Assert.True(gems.Count > 0 && all.Count > gems.Count && gems.TrueForAll(game => !game.IsCash));
        Assert.Contains(all, game => game is { IsSpinArena: true, VisualTier: VisualTier.Medium });

        // The next call needs a new access token, and nobody notices.
        TokenStorage.SaveAccessToken("expired");
        var entry = Run(() => resource.RequestToEnterGame(gems.MinBy(game => game.GameCost)!));
        Assert.False(string.IsNullOrEmpty(entry.Data!.QueueId), entry.ErrorMessage);
        Assert.True(Run(() => resource.GetMatchHistory(1, 20)).Success);
        Assert.True(Run(() => resource.GetTransactionsHistory(1, 20)).Success);
        // The refresh token from the login has been replaced, which proves that the pair was
        // renewed on the way.
        Assert.False(TokenStorage.IsCurrent(pair.RefreshToken!));

        T Run<T>(Func<Task<T>> call) => TestClient.Run(call, clock: server.Clock);
    }
}
