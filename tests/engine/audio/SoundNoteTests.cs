/*
 * Checks how SoundNote.Read turns lines of text into timed notes, and which texts it refuses.
 */
using Xunit;

namespace Engine.Tests;

public class SoundNoteTests
{
    [Fact]
    public void Steps_are_read_as_notes_chords_holds_and_rests()
    {
        // The lines run on as one row of steps: "|" takes none, and "-" in the second line still
        // lengthens the chord from step 3. Capitals give strength 1, small letters and "x" 0.6,
        // and "x" repeats A4, which is 69.
        var (notes, steps) = SoundNote.Read(["A4 - . F#3+bb3 |", "- x"]);

        Assert.Equal(6, steps);
        Assert.Equal(
            [new SoundNote(0, 2, 69, 1), new SoundNote(3, 2, 54, 1), new SoundNote(3, 2, 58, 0.6), new SoundNote(5, 1, 69, 0.6)],
            notes);
    }

    [Theory, InlineData("H4"), InlineData("C"), InlineData("C44"), InlineData("C4+"), InlineData(""), InlineData(". .")]
    public void What_is_no_note_is_refused(string text) =>
        Assert.Throws<FormatException>(() => SoundNote.Read([text]));
}
