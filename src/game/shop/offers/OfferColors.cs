namespace Game.Shop;

/// <summary>The colours of an offer, from its upper edge to the lower one.</summary>
/// <param name="Name">By which the back end asks for them.</param>
public sealed record OfferColors(string Name, string High, string Middle, string Low)
{
    static readonly OfferColors[] all = BuiltInFiles.Load<OfferColors[]>("config/campaigns")!;

    /// <summary>The first ones for a name that nobody knows.</summary>
    public static OfferColors Of(string? name) => Array.Find(all, colors => colors.Name == name) ?? all[0];

    public GradientStop[] Gradient => [new(Read(High), 0), new(Read(Middle), 0.48f), new(Read(Low), 1)];

    static Color Read(string hex) => Colorutilities.TryParseColor(hex, out var color) ? color : throw new InvalidDataException($"assets/config/campaigns.json: \"{hex}\" is no colour.");
}
