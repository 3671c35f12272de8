/// <summary>A message that opens a screen and says where it goes.</summary>
public interface IScreenSort : ISystemEvent
{
    PushMode PushMode { get; }
}
