namespace Engine;

/// <summary>One note: when it begins and how long it is held, in steps, its pitch in semitones (A4 is 69) and its force.</summary>
readonly record struct SoundNote(int At, int Steps, int Pitch, double Force)
{
    const string Keys = "C D EF G A B";

    /// <summary>
    /// Reads steps parted by spaces: "C4", "F#4" or "Bb3" begins a note, "C4+E4" a chord, "-" holds on, "." is silence.
    /// Small letters are played softly, "X" and "x" are strokes without a pitch, "|" is there for the eye.
    /// </summary>
    public static (List<SoundNote> Notes, int Steps) Read(string[] lines)
    {
        var notes = new List<SoundNote>();
        var at = 0;
        var held = 0;
        foreach (var token in lines.SelectMany(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
        {
            if (token == "|")
                continue;
            if (token == "-")
                foreach (ref var note in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(notes)[^held..])
                    note = note with { Steps = note.Steps + 1 };
            else
                held = 0;
            if (token is not ("-" or "."))
                foreach (var name in token.Split('+'))
                {
                    notes.Add(new SoundNote(at, 1, PitchOf(name), char.IsUpper(name[0]) ? 1 : 0.6));
                    held++;
                }
            at++;
        }
        return notes.Count > 0 ? (notes, at) : throw new FormatException("A layer plays no note.");
    }

    static int PitchOf(string name)
    {
        if (name is "X" or "x")
            return 69;
        var key = name.Length is 2 or 3 ? Keys.IndexOf(char.ToUpperInvariant(name[0])) : -1;
        var sign = name.Length == 3 ? name[1] : ' ';
        if (key < 0 || sign is not (' ' or '#' or 'b') || !char.IsAsciiDigit(name[^1]))
            throw new FormatException($"\"{name}\" is no note.");
        return 12 * (name[^1] - '0' + 1) + key + (sign == '#' ? 1 : sign == 'b' ? -1 : 0);
    }
}
