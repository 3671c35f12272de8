namespace Practice;

/// <summary>Where this server can be reached. Known once it listens.</summary>
public sealed class Site
{
    public string Address { get; internal set; } = "";
}
