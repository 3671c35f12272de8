using System.Runtime.InteropServices;
using Media;

namespace Game.Video;

/// <summary>Two buffers between libVLC's threads and the main loop: one is written while the other waits to be read.</summary>
public sealed unsafe class RtspFrameBuffers
{
    /// <summary>No camera is larger, and a stream that claims to be must not get its memory.</summary>
    public const uint MaxSide = 8192;

    const int BytesPerPixel = 4;

    readonly Lock _gate = new();
    readonly byte*[] _buffers = new byte*[2];
    int _ready = -1, _width, _height;

    /// <summary>Makes room for pictures of this size. False, and no room, when it is none that can be.</summary>
    public bool Allocate(uint width, uint height)
    {
        lock (_gate)
        {
            FreeBuffers();
            if (width is 0 or > MaxSide || height is 0 or > MaxSide)
                return false;
            (_width, _height) = ((int)width, (int)height);
            for (int i = 0; i < _buffers.Length; i++)
                _buffers[i] = (byte*)NativeMemory.AllocZeroed((nuint)width * height * BytesPerPixel);
            return true;
        }
    }

    /// <summary>The buffer that may be written: never the one that waits.</summary>
    public int LockForWrite(out nint buffer)
    {
        lock (_gate)
        {
            int index = _ready == 0 ? 1 : 0;
            buffer = (nint)_buffers[index];
            return index;
        }
    }

    /// <summary>The picture is whole. It takes the place of one that was not read.</summary>
    public void Publish(int index)
    {
        lock (_gate)
            if (index is 0 or 1 && _buffers[index] != null)
                _ready = index;
    }

    public bool TryRead(FrameReader reader)
    {
        lock (_gate)
        {
            if (_ready < 0)
                return false;
            byte* pixels = _buffers[_ready];
            _ready = -1;
            reader(new ReadOnlySpan<byte>(pixels, _width * _height * BytesPerPixel), _width, _height);
            return true;
        }
    }

    public void Free()
    {
        lock (_gate)
            FreeBuffers();
    }

    void FreeBuffers()
    {
        _ready = -1;
        for (int i = 0; i < _buffers.Length; i++)
        {
            NativeMemory.Free(_buffers[i]);
            _buffers[i] = null;
        }
    }
}
