/*
 * Supplies the settings that connection building and the frame cap read.
 */
namespace Game.Video;

public interface IStreamSettingsProvider
{
    StreamSettings Current { get; }
}
