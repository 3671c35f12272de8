namespace Engine;

/// <summary>A component that knows the size its content would like, such as a text.</summary>
public interface ILayoutSource
{
    /// <summary>The wanted length; the height may depend on the width that the rectangle has by then.</summary>
    float Preferred(Axis axis);
}
