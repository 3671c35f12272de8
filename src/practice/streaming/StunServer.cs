using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Practice.Streaming;

/// <summary>Tells viewers the address they are seen under. A viewer who asks and gets no answer waits two seconds before he connects.</summary>
sealed class StunServer(ILogger<StunServer> log) : BackgroundService
{
    public const int Port = 19302;

    const ushort BindingRequest = 0x0001, BindingResponse = 0x0101, MappedAddress = 0x0001, XorMappedAddress = 0x0020;
    const uint Cookie = 0x2112A442;
    const int HeaderLength = 20, AttributeLength = 12;

    protected override async Task ExecuteAsync(CancellationToken end)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, Port));
        }
        catch (SocketException)
        {
            log.LogInformation("Port {Port} is taken, most likely by another practice server, which answers as well", Port);
            return;
        }

        var buffer = new byte[1500];
        while (!end.IsCancellationRequested)
        {
            try
            {
                var request = await socket.ReceiveFromAsync(buffer, new IPEndPoint(IPAddress.Any, 0), end);
                if (Answer(buffer.AsSpan(0, request.ReceivedBytes), (IPEndPoint)request.RemoteEndPoint) is { } answer)
                    await socket.SendToAsync(answer, request.RemoteEndPoint, end);
            }
            catch (Exception exception) when (exception is SocketException or OperationCanceledException)
            {
                // A caller who has gone, or the end.
            }
        }
    }

    /// <summary>The answer to a binding request from this address; anything else gets none.</summary>
    public static byte[]? Answer(ReadOnlySpan<byte> request, IPEndPoint caller)
    {
        if (request.Length < HeaderLength || BinaryPrimitives.ReadUInt16BigEndian(request) != BindingRequest)
            return null;
        var answer = new byte[HeaderLength + 2 * AttributeLength];
        BinaryPrimitives.WriteUInt16BigEndian(answer, BindingResponse);
        BinaryPrimitives.WriteUInt16BigEndian(answer.AsSpan(2), 2 * AttributeLength);
        // Old callers send no cookie but sixteen bytes of their own there: all of them go back as they came.
        request[4..HeaderLength].CopyTo(answer.AsSpan(4));
        var address = BinaryPrimitives.ReadUInt32BigEndian(caller.Address.GetAddressBytes());
        WriteAddress(answer.AsSpan(HeaderLength), MappedAddress, (ushort)caller.Port, address);
        WriteAddress(answer.AsSpan(HeaderLength + AttributeLength), XorMappedAddress, (ushort)(caller.Port ^ Cookie >> 16), address ^ Cookie);
        return answer;
    }

    static void WriteAddress(Span<byte> attribute, ushort type, ushort port, uint address)
    {
        BinaryPrimitives.WriteUInt16BigEndian(attribute, type);
        BinaryPrimitives.WriteUInt16BigEndian(attribute[2..], AttributeLength - 4);
        attribute[5] = 1;
        BinaryPrimitives.WriteUInt16BigEndian(attribute[6..], port);
        BinaryPrimitives.WriteUInt32BigEndian(attribute[8..], address);
    }
}
