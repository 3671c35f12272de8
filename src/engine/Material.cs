using SkiaSharp;

namespace Engine;

/// <summary>A shader with values for its properties.</summary>
public sealed class Material
{
    static readonly Dictionary<string, SKRuntimeEffect?> effects = [];

    readonly SKRuntimeEffect effect;
    readonly Dictionary<string, float> values = [];

    public Material(string shader) => effect = Find(shader) ?? throw new ArgumentException($"There is no shader {shader}.");

    public static bool Exists(string shader) => Find(shader) is not null;

    public void Set(string name, float value) => values[name] = value;

    /// <summary>The shader over a picture, which it knows as "source"; both in the picture's pixels.</summary>
    internal SKShader Shader(SKImage source)
    {
        using var uniforms = new SKRuntimeEffectUniforms(effect);
        foreach (var name in effect.Uniforms)
            uniforms[name] = values.GetValueOrDefault(name);
        using var children = new SKRuntimeEffectChildren(effect) { ["source"] = Texture.Shader(source) };
        return effect.ToShader(uniforms, children);
    }

    // One file each; the last part of a shader's name is the file's. Every property is a float there.
    static SKRuntimeEffect? Find(string shader)
    {
        if (effects.TryGetValue(shader, out var known))
            return known;
        using var file = typeof(Material).Assembly.GetManifestResourceStream($"{shader.Split('/')[^1]}.sksl");
        if (file is null)
            return effects[shader] = null;
        var effect = SKRuntimeEffect.CreateShader(new StreamReader(file).ReadToEnd(), out var errors);
        return effects[shader] = effect ?? throw new InvalidOperationException($"Shader {shader}: {errors}");
    }
}
