/*
 * Feeds a packet counter a handful of numbered packets and checks its totals.
 */
using Xunit;

namespace Media.Tests;

public class PacketCounterTests
{
    [Fact]
    public void Gaps_are_losses_but_not_where_the_numbers_go_round_or_another_stream_begins()
    {
        var counter = new PacketCounter();
        foreach (var (stream, number) in new (uint, ushort)[] { (7, 65534), (7, 65535), (7, 0), (7, 3), (8, 20_000), (8, 20_002) })
            counter.Add(stream, number, bytes: 10, waitSeconds: 0);
        // Stream 7 misses 1 and 2, stream 8 misses 20,001: 3 lost.
        Assert.Equal((6, 60, 3), (counter.Received, counter.Bytes, counter.Lost));
    }
}
