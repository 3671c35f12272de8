namespace Engine;

/// <summary>Clips what is below its object to the object's rectangle; touches outside it fall through.</summary>
public sealed class Mask : Component
{
    /// <summary>Radius of the corners, in units.</summary>
    public float Corner { get; set => Stage.Set(ref field, value); }
}
