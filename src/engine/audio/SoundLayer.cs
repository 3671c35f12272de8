namespace Engine;

/// <summary>One instrument of a <see cref="SoundRecipe"/> and what it plays. Times are in seconds, pitches in semitones.</summary>
sealed record SoundLayer
{
    /// <summary>The notes, as <see cref="SoundNote.Read"/> reads them.</summary>
    public required string[] Notes { get; init; }

    public Wave Wave { get; set; }
    public double Volume { get; set; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public double Pan { get; set; }

    /// <summary>Semitones between two copies, one on either side.</summary>
    public double Detune { get; set; }

    public double Attack { get; set; } = 0.003;

    /// <summary>Time to fall to <see cref="Sustain"/>. Without one the note is struck: it rings for just this long, however long it is held.</summary>
    public double Decay { get; set; } = 0.2;
    public double Sustain { get; set; }
    public double Release { get; set; } = 0.1;

    /// <summary>How far from its pitch a note begins, and how long it takes to get there. The filter moves along.</summary>
    public double Slide { get; set; }
    public double SlideTime { get; set; } = 0.1;

    public double Vibrato { get; set; }

    /// <summary>How strongly a second oscillator bends the first one: more gives a brighter, more bell-like tone.</summary>
    public double Bell { get; set; }
    public double BellRatio { get; set; } = 1;
    public double BellTime { get; set; } = 0.2;

    public Filter Filter { get; set; }
    public double Cutoff { get; set; } = 1000;
    public double Resonance { get; set; } = 0.7;

    /// <summary>How much of it goes into the reverberation and the echo.</summary>
    public double Room { get; set; }
    public double Echo { get; set; }
}

enum Wave { Sine, Triangle, Saw, Hollow, Noise }

enum Filter { None, Low, Band, High }
