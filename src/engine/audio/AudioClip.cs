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
}
