/*
 * Wraps a stream for reading only and charges each read, synchronous or not, against a budget of
 * bytes in Room. The reader sets Room again to allow more; everything to do with seeking or
 * writing throws.
 */
namespace Game.Platform;

/// <summary>Reads another stream, and fails where more comes than there is room for.</summary>
internal sealed class LimitedStream(Stream inner) : Stream
{
    /// <summary>In bytes, until somebody makes room again.</summary>
    public int Room { get; set; } = Network.LargestMessage;

    public override bool CanRead => true;

    public override bool CanSeek => false;

    public override bool CanWrite => false;

    public override long Length => throw new NotSupportedException();

    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken token = default) => Take(await inner.ReadAsync(buffer, token));

    public override int Read(byte[] buffer, int offset, int count) => Take(inner.Read(buffer, offset, count));

    public override void Flush() => throw new NotSupportedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        // Owns the inner stream and closes it along with itself.
        if (disposing)
            inner.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Charged after the read, so the bytes have already left the inner stream when this throws.
    /// With Room 10, a read of 4 leaves 6 and a further 7 makes it -1 and fails. Room stays
    /// negative, so later reads fail too until it is set anew.
    /// </summary>
    int Take(int count) => (Room -= count) >= 0 ? count : throw new IOException("More has come than there is room for.");
}
