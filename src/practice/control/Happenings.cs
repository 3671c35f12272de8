/*
 * Turns a tester's JSON wish into one immediate effect. The text under "do" picks the case, and
 * the other fields are read as text with fallbacks by the small local functions. Effects on a
 * player go to his socket lines, sessions or match, while those on a phone go through Apps to its
 * listeners. A wish with an unknown name or player, or an unknown kind of video cut, is refused as
 * bad input.
 */
using System.Text.Json.Nodes;
using Practice.Hosted;
using Practice.Matches;
using Practice.Offers;
using Practice.Pictures;
using Practice.Players;
using Practice.Rules;
using Practice.Shop;
using Practice.SignIn;
using Practice.Sockets;
using Practice.Streaming;
using Practice.Withdrawals;

namespace Practice.Control;

/// <summary>Makes one thing happen now, as a tester asks.</summary>
public sealed class Happenings(Apps apps, Lines lines, Sessions sessions, Arcade arcade, PlayerBook players, PushTokens pushTokens,
    Orders orders, WithdrawalDesk withdrawals, OfferBook offers, PictureFiles pictures, PhoneStore store, MediaServer media)
{
    public async Task DoAsync(JsonObject wish)
    {
        string? Text(string name) => wish[name]?.ToString();
        // JSON 5 and "5" both give 5, as both are read as text; a missing value or "2.5" is no
        // whole number and gives the fallback.
        int Number(string name, int otherwise) => int.TryParse(Text(name), out var number) ? number : otherwise;
        // Looked up only in the cases that call it, so a wish such as "push" needs no player.
        string PlayerId() => (players.FindByIdOrNickname(Text("player") ?? "") ?? throw Refusal.BadInput("Which player?")).Id;

        switch (Text("do"))
        {
            case "cut-socket":
                lines.Cut(PlayerId(), TimeSpan.FromSeconds(Number("seconds", 0)));
                break;
            case "end-socket":
                lines.SayGoodbye(PlayerId());
                break;
            case "revoke-tokens":
                // "access" revokes only the access token and "refresh" only the refresh token; no
                // value, or any other, revokes both.
                sessions.Revoke(PlayerId(), access: Text("which") != "refresh", refresh: Text("which") != "access");
                break;
            case "cut-video":
                // Without "how" the frames are cut; upper and lower case do not matter.
                if (!Enum.TryParse(Text("how") ?? "frames", ignoreCase: true, out Interruption how))
                    throw Refusal.BadInput("Cut what: frames, packets or signalling?");
                media.Interrupt(Text("machine") ?? "m1", how, TimeSpan.FromSeconds(Number("seconds", 3)));
                break;
            case "machine-unavailable":
                // With finds the player's match and seat, so the abort applies to that seat.
                arcade.With(PlayerId(), (match, seat) => match.Abort(seat, "match:machine:unavailable", new { }));
                break;
            case "abort-queue":
                arcade.With(PlayerId(), (match, seat) => match.Abort(seat, "queue:aborted", new { Reason = Text("reason") ?? "The queue was closed." }));
                break;
            case "end-match":
                arcade.With(PlayerId(), (match, seat) => match.EndNow(seat, Number("position", 1)));
                break;
            case "booster":
                arcade.With(PlayerId(), (match, seat) => match.UseOpponentsBooster(seat, Text("code") ?? "FREEZE"));
                break;
            case "exception":
                lines.SendException(PlayerId(), Text("event") ?? "business:exception", Number("code", 400), Text("message") ?? "Something is not right.");
                break;
            case "order":
                await orders.SettleAsync(Text("id") ?? "", Text("status") ?? "done");
                break;
            case "withdrawal":
                withdrawals.TryMove(Text("id") ?? "", Text("status") ?? "done", "pending", "authorized", "awaiting_approval", "done");
                break;
            case "offer":
                // The event carries a list, so the single offer is wrapped in an array.
                lines.Send(PlayerId(), "claimableOfferAvailable", new { Offers = new[] { offers.Get(PlayerId(), Text("offerId") ?? "").Shown(pictures) } });
                break;
            case "store-order":
                var purchase = store.SellLater(Text("id") ?? "");
                // The purchase knows its device, so only the apps of that device are told.
                apps.Tell(purchase.DeviceId, "store-order", purchase.Shown);
                break;
            case "push":
                // Without "device" this passes null, and Apps.Tell then reaches all listening
                // apps.
                apps.Tell(Text("device"), "push", new { Title = Text("title"), Body = Text("body") });
                break;
            case "push-token":
                // Renew gives pairs of device and token, so each device hears its own new token
                // and not that of another.
                foreach (var (device, token) in pushTokens.Renew(Text("device")))
                    apps.Tell(device, "push-token", new { token });
                break;
            case "ip-changed":
                // Next leaves out its upper bound, so the last part runs from 1 to 254, within a
                // range reserved for documentation.
                apps.Tell(Text("device"), "ip-changed", new { Ip = Text("ip") ?? $"192.0.2.{Random.Shared.Next(1, 255)}" });
                break;
            case "suspicious-activity":
                apps.Tell(Text("device"), "suspicious-activity", new { });
                break;
            default:
                // A wish without "do" also ends here, with an empty name in the message.
                throw Refusal.BadInput($"Nothing is called \"{Text("do")}\".");
        }
    }
}
