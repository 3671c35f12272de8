using Media;
using Practice.Machines;

namespace Practice.Streaming;

/// <summary>The cameras under rtsp:// addresses, for viewers whom no other way brings a picture. The server begins with the first who asks for one.</summary>
public sealed class RtspCameras(MachineHall hall, Interruptions interruptions, ILogger<RtspCameras> log) : IDisposable
{
    readonly Lock gate = new();
    RtspServer? server;

    /// <summary>Null where this computer can't serve any.</summary>
    public string? AddressOf(ClawMachine machine)
    {
        if (GStreamer.MissingForRtspServing is { } missing)
        {
            log.LogWarning("There is no RTSP: {Missing}", missing);
            return null;
        }
        lock (gate)
            server ??= Start();
        return $"rtsp://127.0.0.1:{server.Port}/{machine.Name}";
    }

    public void Dispose() => server?.Dispose();

    RtspServer Start()
    {
        var started = new RtspServer();
        foreach (var machine in hall.Machines)
            started.Add(machine.Name, ClawMachine.PictureWidth, ClawMachine.PictureHeight, ClawMachine.PicturesPerSecond, viewer =>
            {
                machine.Filmed += Send;
                return () => machine.Filmed -= Send;

                void Send(ReadOnlySpan<byte> picture)
                {
                    if (!interruptions.IsOn(machine.Name, Interruption.Frames))
                        viewer(picture);
                }
            });
        return started;
    }
}
