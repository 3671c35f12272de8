namespace Engine;

/// <summary>Called once when the scope is built, before any start hook.</summary>
public interface IOnInitialise
{
    void Initialise();
}

/// <summary>Called once after all initialise hooks of the scope.</summary>
public interface IOnStart
{
    void Start();
}

/// <summary>Called once a frame until the scope ends.</summary>
public interface IOnFrame
{
    void Frame();
}

/// <summary>Marks a field that the scope fills, or a method that it calls with services.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute;
