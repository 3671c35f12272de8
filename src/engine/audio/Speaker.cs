using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The way out for all sound. While no sound device is open everything plays silently, by the engine's clock.</summary>
public static unsafe class Speaker
{
    static SDL_AudioStream* stream;

    internal static Mixer Mixer { get; private set; } = new();

    internal static SDL_AudioSpec Format => new() { format = SDL_AUDIO_F32, channels = 2, freq = AudioClip.Rate };

    /// <summary>Opens the sound device; false when there is none, which is no reason to stop.</summary>
    public static bool Open()
    {
        if (stream is not null)
            return true;
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;

        var format = Format;
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, 0);
        if (stream is null)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return stream is not null && SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Called once a frame: moves the sound on where no device does.</summary>
    public static void Advance(double seconds)
    {
        if (stream is null)
            Mixer.Skip(seconds);
    }

    public static void Close()
    {
        if (stream is null)
            return;
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Forgets everything that plays.</summary>
    public static void Reset() => Mixer = new();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint userData, SDL_AudioStream* stream, int needed, int total)
    {
        const int size = 512 * 2;
        var block = stackalloc float[size];
        for (; needed > 0; needed -= size * sizeof(float))
        {
            Mixer.Mix(new Span<float>(block, size));
            SDL_PutAudioStreamData(stream, (nint)block, size * sizeof(float));
        }
    }
}
