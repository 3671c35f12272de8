using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A piece of sound: 48,000 stereo frames a second, left and right in turn.</summary>
public sealed class AudioClip
{
    public const int Rate = 48000;

    public AudioClip(float[] samples) => Samples = samples;

    public double Length => (double)Frames / Rate;

    internal int Frames => Samples.Length / 2;

    internal float[] Samples { get; }

    /// <summary>Reads a WAV file of any rate and number of channels; null when it is none.</summary>
    public static unsafe AudioClip? Decode(byte[] wav)
    {
        fixed (byte* file = wav)
        {
            SDL_AudioSpec found;
            byte* data = null, converted = null;
            uint length;
            int size;
            if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)file, (nuint)wav.Length), true, &found, &data, &length))
                return null;
            try
            {
                SDL_AudioSpec wanted = Speaker.Format;
                if (!SDL_ConvertAudioSamples(&found, data, (int)length, &wanted, &converted, &size))
                    return null;
                return new AudioClip(new Span<float>(converted, size / sizeof(float)).ToArray());
            }
            finally
            {
                SDL_free(data);
                SDL_free(converted);
            }
        }
    }
}
