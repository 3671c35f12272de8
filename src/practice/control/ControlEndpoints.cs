/*
 * Maps the tester's routes: a page, a greeting with the server's address and video token, and the
 * control resource. Reading, patching or deleting that resource answers with a new Overview, so
 * the tester sees the state after the change. Patching edits players and lays switches over the
 * present ones, deleting resets the switches, and posting hands one happening to Happenings.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Control;

/// <summary>The tester's side: who this server is, what it does now, and every switch.</summary>
public static class ControlEndpoints
{
    public static void MapControl(this IEndpointRouteBuilder app)
    {
        var practice = app.MapGroup("/practice");
        practice.MapGet("", () => Results.File(Json.DataPath("pages/practice.html"), "text/html; charset=utf-8"));
        practice.MapGet("/hello", (Site site, Keys keys) => new { Name = "practice", site.Address, VideoToken = keys.Video });

        practice.MapGet("/control", (Overview overview) => overview.TakeAsync());
        practice.MapPatch("/control", (JsonObject changes, SwitchBoard switches, PlayerBook players, PlayerEditor editor, Overview overview) =>
        {
            // Players must leave the object first, because SwitchBoard.Change refuses a name that
            // is not a switch.
            changes.Remove("players", out var wanted);
            foreach (var (name, change) in wanted?.AsObject() ?? [])
            {
                var player = players.FindByIdOrNickname(name) ?? throw Refusal.BadInput($"There is no player \"{name}\".");
                // A null edit deserializes to null and counts as an empty PlayerChange.
                editor.Apply(player.Id, change.Deserialize<PlayerChange>(Json.Options) ?? new());
            }

            switches.Change(changes);
            return overview.TakeAsync();
        });
        practice.MapDelete("/control", (SwitchBoard switches, Overview overview) =>
        {
            switches.Reset();
            return overview.TakeAsync();
        });
        practice.MapPost("/control", async (JsonObject happening, Happenings happenings) =>
        {
            await happenings.DoAsync(happening);
            return Answer.Ok;
        });
    }
}
