/*
 * Renders each sound recipe that ships with the program and measures the samples, so a new file in
 * the folder is tested without any change here.
 */
using Xunit;

namespace Engine.Tests;

public class SoundRecipeTests
{
    public static TheoryData<string> Names =>
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "sounds")).Select(file => Path.GetFileNameWithoutExtension(file))];

    [Theory, MemberData(nameof(Names))]
    public void A_sound_is_clean_and_as_loud_as_it_says(string name)
    {
        var recipe = SoundRecipe.Read(Path.Combine(AppContext.BaseDirectory, "assets", "sounds", name + ".json"));
        var sound = new Synthesiser(recipe).Render();

        // Checked in parts of 4800 samples, so that a failure shows where in the sound it is too
        // loud.
        Assert.All(sound.Chunk(4800), part => Assert.InRange(part.Max(Math.Abs), 0, 0.8));
        Assert.Equal(recipe.Loudness, Loudness.Of(sound, recipe.Loop), 0.5);
        // An average away from zero would be a constant offset, which takes room from the sound.
        Assert.Equal(0, sound.Average(), 0.001);

        // What follows the last sample: the first one of a loop, else silence.
        Assert.Equal(recipe.Loop ? sound[0] : 0, sound[^2], 0.01);
        // Samples alternate between left and right, so [^2] is the last left one and fits to [0].
        Assert.Equal(recipe.Loop ? sound[^2] : 0, sound[0], 0.01);
    }
}
