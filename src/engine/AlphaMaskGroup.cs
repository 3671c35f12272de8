namespace Engine;

/// <summary>Shows what is below its object as far as a picture is opaque there, for edges that end softly. Beyond the picture nothing shows.</summary>
public sealed class AlphaMaskGroup : Component
{
    /// <summary>May stand anywhere, and move; it is not drawn itself. Where its sprite has borders, only they are looked through: between them it must be opaque.</summary>
    public Image? MaskImage
    {
        get;
        set
        {
            Stage.Set(ref field, value);
            if (value is not null)
                value.Culled = true;
        }
    }
}
