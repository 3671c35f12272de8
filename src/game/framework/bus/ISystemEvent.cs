/// <summary>Marks a type that can travel on the message bus.</summary>
public interface ISystemEvent;
