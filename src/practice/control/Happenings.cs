using System.Text.Json.Nodes;
using Practice.Hosted;
using Practice.Rules;

namespace Practice.Control;

/// <summary>Makes one thing happen now, as a tester asks.</summary>
public sealed class Happenings(Apps apps)
{
    public void Do(JsonObject wish)
    {
        var what = Text(wish, "do");
        var device = Text(wish, "device");
        switch (what)
        {
            case "push":
                apps.Tell(device, "push", new { Title = Text(wish, "title"), Body = Text(wish, "body") });
                break;
            case "ip-changed":
                apps.Tell(device, "ip-changed", new { Ip = Text(wish, "ip") ?? $"192.0.2.{Random.Shared.Next(1, 255)}" });
                break;
            case "suspicious-activity":
                apps.Tell(device, "suspicious-activity", new { });
                break;
            default:
                throw Refusal.BadInput($"Nothing is called \"{what}\".");
        }
    }

    static string? Text(JsonObject wish, string name) => wish[name]?.ToString();
}
