using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>How a sound or a piece of music is made. Written as JSON, rendered by the <see cref="Synthesiser"/>.</summary>
sealed record SoundRecipe
{
    /// <summary>Seconds that one step of the notes takes.</summary>
    public required double Step { get; init; }

    /// <summary>How much later every second step comes, in steps.</summary>
    public double Swing { get; set; }

    /// <summary>Made to be repeated: what rings on after the end is heard at the beginning, and short layers repeat until the longest one ends.</summary>
    public bool Loop { get; set; }

    /// <summary>Decibels below full scale, as the ear weighs them: of the loudest moment of a sound, of the whole of a loop.</summary>
    public double Loudness { get; set; } = -20;

    /// <summary>Steps between a note and its echo.</summary>
    public double EchoAfter { get; set; } = 3;

    public required SoundLayer[] Layers { get; init; }

    public static SoundRecipe Read(string file) =>
        JsonSerializer.Deserialize(File.ReadAllBytes(file), SoundRecipeJson.Default.SoundRecipe)!;
}

[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase,
    ReadCommentHandling = JsonCommentHandling.Skip,
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    UseStringEnumConverter = true)]
[JsonSerializable(typeof(SoundRecipe))]
sealed partial class SoundRecipeJson : JsonSerializerContext;
