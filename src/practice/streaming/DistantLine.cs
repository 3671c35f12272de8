using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using System.Threading.Channels;

namespace Practice.Streaming;

/// <summary>
/// Lies between a camera and its viewer like a network that reaches into another town: whatever passes takes its time, some of it is lost,
/// and every few seconds all of it stands still for a moment.
/// </summary>
sealed partial class DistantLine : IDisposable
{
    static readonly TimeSpan OneWay = TimeSpan.FromMilliseconds(20), Hitch = TimeSpan.FromMilliseconds(150), BetweenHitches = TimeSpan.FromSeconds(3);

    readonly CancellationTokenSource end = new();
    readonly Socket viewersEnd = Open(), camerasEnd = Open();
    EndPoint? viewer, camera;

    public DistantLine()
    {
        _ = CarryAsync(viewersEnd, from => viewer = from, camerasEnd, () => camera);
        _ = CarryAsync(camerasEnd, _ => { }, viewersEnd, () => viewer);
    }

    /// <summary>The share of the packets that is lost on the way, 0 to 1.</summary>
    public double PacketLoss { get; set; }

    /// <summary>The camera's candidates as the viewer may know them: this line's end in place of the camera's own address.</summary>
    public string Hide(string candidates) => Address().Replace(candidates, address =>
    {
        camera = new IPEndPoint(IPAddress.Loopback, int.Parse(address.Groups[1].Value));
        return $" 127.0.0.1 {((IPEndPoint)viewersEnd.LocalEndPoint!).Port} typ";
    });

    /// <summary>The viewer's offer as the camera may know it: it has to find him over this line.</summary>
    public static string WithoutCandidates(string offer) => Candidates().Replace(offer, "");

    public void Dispose()
    {
        end.Cancel();
        viewersEnd.Dispose();
        camerasEnd.Dispose();
    }

    static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    async Task CarryAsync(Socket from, Action<EndPoint> meet, Socket to, Func<EndPoint?> target)
    {
        var onTheWay = Channel.CreateUnbounded<(TimeSpan Arrival, byte[] Packet)>();
        _ = DeliverAsync(onTheWay.Reader, to, target);
        var buffer = new byte[64 * 1024];
        try
        {
            while (true)
            {
                var packet = await from.ReceiveFromAsync(buffer, new IPEndPoint(IPAddress.Any, 0), end.Token);
                meet(packet.RemoteEndPoint);
                if (Random.Shared.NextDouble() >= PacketLoss)
                    onTheWay.Writer.TryWrite((Arrival(), buffer[..packet.ReceivedBytes]));
            }
        }
        catch (Exception exception) when (exception is OperationCanceledException or SocketException or ObjectDisposedException)
        {
            // The viewer has gone.
        }
    }

    async Task DeliverAsync(ChannelReader<(TimeSpan Arrival, byte[] Packet)> packets, Socket to, Func<EndPoint?> target)
    {
        await foreach (var (arrival, packet) in packets.ReadAllAsync(end.Token))
        {
            if (arrival - Now is { Ticks: > 0 } left)
                await Task.Delay(left, end.Token);
            if (target() is { } address)
                await to.SendToAsync(packet, address, end.Token);
        }
    }

    static TimeSpan Now => Stopwatch.GetElapsedTime(0);

    static TimeSpan Arrival()
    {
        var arrival = Now + OneWay;
        var sinceHitch = new TimeSpan(arrival.Ticks % BetweenHitches.Ticks);
        return sinceHitch < Hitch ? arrival - sinceHitch + Hitch : arrival;
    }

    [GeneratedRegex(@"a=candidate:[^\n]*\n")] private static partial Regex Candidates();
    [GeneratedRegex(@" 127\.0\.0\.1 (\d+) typ")] private static partial Regex Address();
}
