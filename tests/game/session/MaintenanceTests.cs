/*
 * Tests how MaintenanceService polls a closed back end and how MaintenanceModel reads a refusal.
 * The constructor adds both maintenance messages to session.Happened. The polling test scripts one
 * answer per request, so the order of the answers is the course of the test.
 */
using Game.Tests.Backend;
using Xunit;

namespace Game.Tests.Session;

public sealed class MaintenanceTests : IDisposable
{
    const string Off = """{"data": {"enabled": false}}""";

    readonly TestSession session = new();

    public MaintenanceTests()
    {
        Mediator.Subscribe<OpenMaintenance>(message => session.Happened.Add("closed: " + message.Model.Message));
        Mediator.Subscribe<CloseMaintenance>(_ => session.Happened.Add("open"));
    }

    public void Dispose() => session.Dispose();

    [Fact]
    public void A_closed_back_end_is_asked_every_half_minute_until_it_opens()
    {
        session.Line.Answers(200, """{"data": {"enabled": true, "message": "Back soon"}}""").Answers(403, "").Hangs().Answers(200, Off);
        Assert.True(TestClient.Run(() => session.Maintenance.Refresh(default)));
        TestClient.Run(async () => { await session.Maintenance.WaitUntilDisabled(default); return 0; }, atMost: 110);

        Assert.Equal(["closed: Back soon", "open"], session.Happened);
        // Each request follows thirty seconds after the one before has ended: 30 gets the 403, 60
        // hangs, and 100 instead of 90 shows that the hanging one took ten seconds. Neither
        // failure counts as open.
        Assert.Equal([30, 60, 100], session.Line.Sent.Select(sent => Math.Round(sent.At)).Skip(1));
        Assert.False(TestClient.Run(() => session.Maintenance.Refresh(default)));
        // It was open already, so asking again raises no second CloseMaintenance.
        Assert.Equal(2, session.Happened.Count);
    }

    /// <summary>
    /// Code 2800 is found behind other errors, an end without an offset is read as UTC, and an
    /// unreadable end is dropped while the message stays.
    /// </summary>
    [Theory]
    [InlineData("""{"errors": [{"code": 1101}]}""", null, null)]
    [InlineData("no JSON", null, null)]
    [InlineData("""{"errors": [{"code": 1101}, {"code": 2800, "details": {"message": "m", "expectedEndAt": "2030-01-01T12:00:00+02:00"}}]}""", "m", "2030-01-01T10:00:00Z")]
    [InlineData("""{"errors": [{"code": 2800, "details": {"message": "m", "expectedEndAt": "2030-01-01T10:00:00"}}]}""", "m", "2030-01-01T10:00:00Z")]
    [InlineData("""{"errors": [{"code": 2800, "details": {"message": "m", "expectedEndAt": "soon"}}]}""", "m", null)]
    public void A_refusal_says_until_when(string payload, string? message, string? end)
    {
        var model = MaintenanceModel.FromBusinessException(payload);
        Assert.Equal(message, model?.Message);
        Assert.Equal(end is null ? null : DateTimeOffset.Parse(end), model?.ExpectedEndAt);
    }
}
