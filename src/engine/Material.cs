using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A shader with values for its properties.</summary>
public sealed class Material
{
    static readonly Dictionary<string, SKRuntimeEffect?> effects = [];

    readonly SKRuntimeEffect effect;
    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<string, Texture?> textures = [];

    public Material(string shader)
    {
        effect = Find(shader) ?? throw new ArgumentException($"There is no shader {shader}.");
        Name = shader;
    }

    public string Name { get; }

    /// <summary>Grows with every change of a property.</summary>
    internal int Version { get; private set; }

    public static bool Exists(string shader) => Find(shader) != null;

    public Material Copy()
    {
        var copy = new Material(Name);
        foreach (var (name, value) in values)
            copy.values[name] = value;
        foreach (var (name, value) in textures)
            copy.textures[name] = value;
        return copy;
    }

    public bool Has(string name) => effect.Uniforms.Contains(name) || effect.Children.Contains(name);

    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);

    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(string name, Vector4 value)
    {
        if (values.TryGetValue(name, out var former) && former == value)
            return;
        values[name] = value;
        Changed();
    }

    public void Set(string name, Texture? value)
    {
        if (textures.TryGetValue(name, out var former) && former == value)
            return;
        textures[name] = value;
        Changed();
    }

    /// <summary>The shader over a picture, which it knows as "source"; both in the picture's pixels.</summary>
    internal SKShader Shader(SKImage source)
    {
        using var uniforms = new SKRuntimeEffectUniforms(effect);
        foreach (var name in effect.Uniforms)
        {
            var value = GetVector(name);
            uniforms[name] = new[] { value.X, value.Y, value.Z, value.W };
        }

        using var children = new SKRuntimeEffectChildren(effect);
        foreach (var name in effect.Children)
            children[name] = name == "source" ? Texture.Shader(source) : GetTexture(name)?.Shader();
        return effect.ToShader(uniforms, children);
    }

    // One file each; the last part of a shader's name is the file's. Every property is a float4 there.
    static SKRuntimeEffect? Find(string shader)
    {
        if (effects.TryGetValue(shader, out var known))
            return known;
        using var file = typeof(Material).Assembly.GetManifestResourceStream($"{shader.Split('/')[^1]}.sksl");
        if (file == null)
            return effects[shader] = null;
        var effect = SKRuntimeEffect.CreateShader(new StreamReader(file).ReadToEnd(), out var errors);
        return effects[shader] = effect ?? throw new InvalidOperationException($"Shader {shader}: {errors}");
    }

    void Changed()
    {
        Version++;
        Stage.Touch();
    }
}
