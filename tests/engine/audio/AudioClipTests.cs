/*
 * Feeds AudioClip.Decode with bytes made in memory, so that the tests need no sound files. Wav
 * writes the smallest usual header and a constant level, which makes each converted sample
 * predictable.
 */
using System.Buffers.Binary;
using Xunit;

namespace Engine.Tests;

public class AudioClipTests
{
    [Fact]
    public void A_wav_file_of_another_rate_and_one_channel_is_converted()
    {
        // 2400 frames at 24,000 a second last 0.1 seconds, and 16,384 of 32,768 is a level of 0.5.
        var clip = AudioClip.Decode(Wav(rate: 24_000, frames: 2400, level: 16_384));

        Assert.Equal(0.1, clip!.Length, 3);
        // At 48,000 frames a second the clip has 4800 frames of two samples. Samples 4800 and 4801
        // are left and right of the middle frame, far from the edges, and the one channel must
        // have reached both.
        Assert.Equal(0.5f, clip.Samples![4800], 2);
        Assert.Equal(0.5f, clip.Samples[4801], 2);
    }

    [Fact]
    public void Bytes_that_are_no_wav_file_give_no_clip()
    {
        Assert.Null(AudioClip.Decode([]));
        // The right first four letters alone must not be enough.
        Assert.Null(AudioClip.Decode("RIFF and then nothing of use"u8.ToArray()));
    }

    static byte[] Wav(int rate, int frames, short level)
    {
        var file = new byte[44 + frames * 2];
        "RIFF    WAVEfmt "u8.CopyTo(file);
        // The size in a RIFF header leaves out the first eight bytes, which are the mark and the
        // size itself.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), rate);
        // Bytes for each second: one channel of two bytes for each frame.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), rate * 2);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 2);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), frames * 2);
        for (var i = 44; i < file.Length; i += 2)
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(i), level);
        return file;
    }
}
