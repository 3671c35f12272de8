using System.Numerics;

namespace Engine;

/// <summary>A component that may let a touch through to what lies beneath.</summary>
public interface ITouchFilter
{
    bool IsRaycastLocationValid(Vector2 screenPoint);
}
