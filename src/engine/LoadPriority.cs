namespace Engine;

/// <summary>How many milliseconds of a frame loading a scene may take.</summary>
public enum LoadPriority
{
    Low = 2,
    BelowNormal = 4,
    Normal = 10,
    High = 50,
}
