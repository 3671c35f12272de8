namespace Engine;

/// <summary>Clips what is below its object to the object's rectangle; touches outside it fall through.</summary>
public class Mask : Component, IMaterialModifier
{
    /// <summary>Radius of the corners, in units.</summary>
    public float Corner { get; set => Stage.Set(ref field, value); }

    /// <summary>Whether the graphic on the same object is drawn.</summary>
    public bool ShowsGraphic { get; set => Stage.Set(ref field, value); } = true;

    public virtual bool MaskEnabled() => IsRunning;

    public virtual Material? GetModifiedMaterial(Material? material) => material;
}
