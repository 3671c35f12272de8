/*
 * Steers machines over the tester's HTTP address and checks the status of each answer. The cases
 * share one server, and their order matters: once m1 is taken as a player would take it, the
 * command that worked at first is refused.
 */
using System.Net;
using System.Net.Http.Json;
using Practice.Machines;
using Xunit;

namespace Practice.Tests.Machines;

public sealed class SteeringTests
{
    [Fact]
    public async Task A_tester_steers_a_machine_but_never_a_players()
    {
        await using var server = await TestServer.StartAsync();
        Assert.Equal(HttpStatusCode.OK, await SteerAsync("m1", "left"));
        Assert.Equal(HttpStatusCode.OK, await SteerAsync("m1", "stop"));
        // An unknown command gets the same status as a machine in use, an unknown machine another
        // one.
        Assert.Equal(HttpStatusCode.Conflict, await SteerAsync("m1", "jump"));
        Assert.Equal(HttpStatusCode.NotFound, await SteerAsync("m9", "left"));
        server.Get<MachineHall>().Find("m1")!.TryTake();
        Assert.Equal(HttpStatusCode.Conflict, await SteerAsync("m1", "left"));

        async Task<HttpStatusCode> SteerAsync(string machine, string command) =>
            (await server.Http.PostAsJsonAsync($"/practice/machines/{machine}", new { command })).StatusCode;
    }
}
