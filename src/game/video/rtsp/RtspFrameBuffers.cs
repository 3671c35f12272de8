using System.Runtime.InteropServices;
using Media;

namespace Game.Video;

/// <summary>Two buffers between libVLC's threads and the main loop: one is written while the other waits to be read.</summary>
public sealed unsafe class RtspFrameBuffers
{
    /// <summary>No camera is larger, and a stream that claims to be must not get its memory.</summary>
    public const uint MaxSide = 8192;

    const int BytesPerPixel = 4;

    readonly Lock gate = new();
    readonly byte*[] buffers = new byte*[2];
    int ready = -1, width, height;

    /// <summary>Makes room for pictures of this size. False, and no room, when it is none that can be.</summary>
    public bool Allocate(uint width, uint height)
    {
        lock (gate)
        {
            FreeBuffers();
            if (width is 0 or > MaxSide || height is 0 or > MaxSide)
                return false;
            (this.width, this.height) = ((int)width, (int)height);
            for (var i = 0; i < buffers.Length; i++)
                buffers[i] = (byte*)NativeMemory.AllocZeroed((nuint)width * height * BytesPerPixel);
            return true;
        }
    }

    /// <summary>The buffer that may be written: never the one that waits.</summary>
    public int LockForWrite(out nint buffer)
    {
        lock (gate)
        {
            var index = ready == 0 ? 1 : 0;
            buffer = (nint)buffers[index];
            return index;
        }
    }

    /// <summary>The picture is whole. It takes the place of one that was not read.</summary>
    public void Publish(int index)
    {
        lock (gate)
            if (index is 0 or 1 && buffers[index] is not null)
                ready = index;
    }

    public bool TryRead(FrameReader reader)
    {
        lock (gate)
        {
            if (ready < 0)
                return false;
            var pixels = buffers[ready];
            ready = -1;
            reader(new ReadOnlySpan<byte>(pixels, width * height * BytesPerPixel), width, height);
            return true;
        }
    }

    public void Free()
    {
        lock (gate)
            FreeBuffers();
    }

    void FreeBuffers()
    {
        ready = -1;
        for (var i = 0; i < buffers.Length; i++)
        {
            NativeMemory.Free(buffers[i]);
            buffers[i] = null;
        }
    }
}
