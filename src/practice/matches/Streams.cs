/*
 * Tells an app how to fetch a machine's picture, by the switches as they stand at the call: a WHEP
 * address with the machine's name in it, or else one WebRTC address that is the same for all
 * machines.
 */
using System.Text.Json.Serialization;
using Practice.Control;
using Practice.Machines;
using Practice.Streaming;

namespace Practice.Matches;

/// <summary>Tells apps where the picture of a machine can be had.</summary>
public sealed class Streams(SwitchBoard switches, Site site, RtspCameras cameras)
{
    public sealed record Stream(
        string Type, string Url, object Metadata, [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] string? Rtsp);

    public Stream Of(ClawMachine machine)
    {
        // The WebRTC address names no machine, but this does.
        var metadata = new { AppName = "live", machine.Name };
        var rtsp = switches.Current.Rtsp ? cameras.AddressOf(machine) : null;
        return switches.Current.Transport == "whep"
            ? new Stream("whep", $"{site.Address}/live/{machine.Name}/whep", metadata, rtsp)
            : new Stream("webrtc", $"{site.Address.Replace("http://", "ws://")}/webrtc-session.json", metadata, rtsp);
    }
}
