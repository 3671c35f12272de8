namespace Engine;

/// <summary>A component that changes how the graphic on its object is drawn.</summary>
public interface IMaterialModifier
{
    Material? GetModifiedMaterial(Material? material);
}
