namespace Game.Backend;

/// <summary>Every member of the marked wire record must be present and not null, or the whole answer is unreadable.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AllRequiredAttribute : Attribute;
