/*
 * Turns a recipe into stereo samples, left and right in turn. The constructor reads the notes and
 * places them in frames, so Frames is known before anything is rendered. Rendering has Tone make
 * each note in one channel and adds it to the dry sound and to what feeds echo and room. Then come
 * the effects, the folding of a loop's tail onto its beginning and, last, the levelling, which has
 * to measure the finished sound.
 */
namespace Engine;

/// <summary>Renders a <see cref="SoundRecipe"/>.</summary>
sealed class Synthesiser
{
    const int Rate = AudioClip.Rate;
    const int EchoRepeats = 4;
    const float EchoFeedback = 0.4f;
    const float HighestPeak = 0.8f;

    readonly SoundRecipe recipe;
    readonly List<(SoundLayer Layer, int Start, int Held, SoundNote Note)> notes = [];
    readonly int stepFrames, echoFrames, framesWithTail;

    public Synthesiser(SoundRecipe recipe)
    {
        this.recipe = recipe;
        stepFrames = (int)Math.Round(recipe.Step * Rate);
        echoFrames = (int)(recipe.EchoAfter * stepFrames);

        var played = recipe.Layers.Select(layer => (Layer: layer, Played: SoundNote.Read(layer.Notes))).ToList();
        var steps = played.Max(part => part.Played.Steps);
        // In a loop shorter layers start again until the longest ends: 6 steps against 16 start at
        // 0, 6 and 12, and Fold wraps what runs past 16. SoundNote.Read throws when there is no
        // note, so length is at least 1 and this moves on.
        foreach (var (layer, (own, length)) in played)
            for (var from = 0; from == 0 || recipe.Loop && from < steps; from += length)
                foreach (var note in own)
                    notes.Add((layer, StartOf(from + note.At), note.Steps * stepFrames, note));

        framesWithTail = notes.Max(note => note.Start + FramesOf(note.Layer, note.Held))
            + (recipe.Layers.Any(layer => layer.Echo > 0) ? EchoRepeats * echoFrames : 0)
            + (recipe.Layers.Any(layer => layer.Room > 0) ? Room.TailFrames : 0);
        Frames = recipe.Loop ? steps * stepFrames : framesWithTail;
    }

    public int Frames { get; }

    public float[] Render()
    {
        var sound = Unlevelled();
        Level(sound);
        return sound;
    }

    internal float[] Unlevelled()
    {
        // The notes of a loop may fall silent before its end, and Fold still needs the whole loop
        // to cut from.
        var sound = new float[2 * Math.Max(Frames, framesWithTail)];
        var echo = new float[sound.Length];
        var room = new float[sound.Length];
        // One buffer serves all notes, as Tone.Render overwrites the part it is given.
        var longest = new float[notes.Max(note => FramesOf(note.Layer, note.Held))];
        foreach (var (layer, start, held, note) in notes)
        {
            var tone = longest.AsSpan(0, FramesOf(layer, held));
            var copies = layer.Detune == 0 ? 1 : 2;
            for (var copy = 0; copy < copies; copy++)
            {
                // Two copies share the Detune and part in pan: 0.2 around pitch 60 gives 59.9 to
                // the left and 60.1 to the right.
                var side = copies == 1 ? 0 : copy - 0.5;
                Tone.Render(tone, layer, note.Pitch + side * layer.Detune, held, seed: start + copy);
                var pan = Math.Clamp(layer.Pan + side, -1, 1);
                var volume = layer.Volume * note.Force / copies;
                // The squares of both factors add up to the same at any pan, which keeps the power
                // even: 1 and 1 in the middle, 1.41 and 0 at the far left.
                var left = (float)(volume * Math.Sqrt(1 - pan));
                var right = (float)(volume * Math.Sqrt(1 + pan));
                Add(tone, sound, start, left, right);
                if (layer.Echo > 0)
                    Add(tone, echo, start, left * (float)layer.Echo, right * (float)layer.Echo);
                if (layer.Room > 0)
                    Add(tone, room, start, left * (float)layer.Room, right * (float)layer.Room);
            }
        }

        if (recipe.Layers.Any(layer => layer.Echo > 0))
            AddEcho(sound, echo);
        if (recipe.Layers.Any(layer => layer.Room > 0))
            Room.AddTo(sound, room);
        return recipe.Loop ? Fold(sound) : sound;
    }

    /// <summary>
    /// Only odd steps come late: at 6000 frames a step and a Swing of 0.25, step 3 begins at 19500.
    /// </summary>
    int StartOf(int step) => (int)((step + step % 2 * recipe.Swing) * stepFrames);

    /// <summary>
    /// A struck note ignores held; any other adds its Release to it, so 12000 frames and 0.1
    /// seconds make 16800.
    /// </summary>
    static int FramesOf(SoundLayer layer, int held) =>
        (int)(Rate * (layer.Sustain == 0 ? layer.Attack + layer.Decay : layer.Release)) + (layer.Sustain == 0 ? 0 : held);

    static void Add(ReadOnlySpan<float> tone, float[] bus, int start, float left, float right)
    {
        var part = bus.AsSpan(2 * start, 2 * tone.Length);
        for (var i = 0; i < tone.Length; i++)
        {
            part[2 * i] += tone[i] * left;
            part[2 * i + 1] += tone[i] * right;
        }
    }

    /// <summary>Every repeat comes from the other side.</summary>
    void AddEcho(float[] sound, float[] echo)
    {
        var delay = 2 * echoFrames;
        // Going forwards lets each repeat feed the next: 1, 0.4, 0.16 and 0.064 of what was sent.
        for (var i = delay; i < sound.Length; i++)
        {
            // Left samples have even places and delay is even, so flipping the lowest bit picks
            // the other side.
            var repeat = echo[(i - delay) ^ 1];
            echo[i] += repeat * EchoFeedback;
            sound[i] += repeat;
        }
    }

    float[] Fold(float[] sound)
    {
        var loop = sound[..(2 * Frames)];
        for (var i = loop.Length; i < sound.Length; i++)
            loop[i % loop.Length] += sound[i];
        return loop;
    }

    void Level(float[] sound)
    {
        // Being 6 decibels too quiet asks for about twice the volume, but a peak of 0.5 allows
        // only 1.6, and the smaller wins. For pure silence the limit is infinite and the gain
        // finite, so it stays silent.
        var gain = Math.Pow(10, (recipe.Loudness - Loudness.Of(sound, recipe.Loop)) / 20);
        var peak = sound.Max(Math.Abs);
        var volume = (float)Math.Min(gain, HighestPeak / peak);
        foreach (ref var sample in sound.AsSpan())
            sample *= volume;
    }
}
