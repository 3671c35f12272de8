using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A piece of sound: 48,000 stereo frames a second, left and right in turn.</summary>
public sealed class AudioClip
{
    public const int Rate = 48000;

    static readonly Dictionary<string, AudioClip?> Found = [];

    readonly Synthesiser? synthesiser;
    volatile float[]? samples;
    int isRendering;

    public AudioClip(float[] samples) => this.samples = samples;

    internal AudioClip(SoundRecipe recipe) => synthesiser = new Synthesiser(recipe);

    public double Length => (double)Frames / Rate;

    internal int Frames => samples?.Length / 2 ?? synthesiser!.Frames;

    /// <summary>Null until the recipe is rendered, which the first look at it starts. So nothing is rendered where nothing is heard.</summary>
    internal float[]? Samples
    {
        get
        {
            if (samples is null && Interlocked.Exchange(ref isRendering, 1) == 0)
                Task.Run(() => samples = synthesiser!.Render()).Forget();
            return samples;
        }
    }

    /// <summary>The sound made by the recipe of this name under assets/sounds, always the same object; null when there is none.</summary>
    public static AudioClip? Find(string name)
    {
        if (!Found.TryGetValue(name, out var clip))
        {
            var file = Path.Combine(AppContext.BaseDirectory, "assets", "sounds", name + ".json");
            Found[name] = clip = File.Exists(file) ? new AudioClip(SoundRecipe.Read(file)) : null;
        }
        return clip;
    }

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
                var wanted = Speaker.Format;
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
