namespace Media;

/// <summary>Reads one picture of BGRA pixels, row after row from the top; the bytes are gone after the call.</summary>
public delegate void FrameReader(ReadOnlySpan<byte> pixels, int width, int height);

/// <summary>The watching end of a connection.</summary>
public interface IVideoReceiver : IPeer
{
    /// <summary>A picture is there to be read. Comes on a thread of its own.</summary>
    event Action? FrameArrived;

    /// <summary>Asks for video, before <see cref="IPeer.CreateOffer"/>. An answer needs no such call.</summary>
    void ReceiveVideo();

    /// <summary>Hands out the newest picture if it was not read before.</summary>
    bool TryReadFrame(FrameReader reader);

    /// <summary>Call it once a frame: it notices that the other side has gone silent, or is back.</summary>
    void Update();
}
