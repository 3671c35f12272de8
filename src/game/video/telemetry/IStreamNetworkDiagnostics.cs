namespace Game.Video;

/// <summary>Writes to the log what tells a stream's trouble from the network's. Nothing is decided from it.</summary>
public interface IStreamNetworkDiagnostics
{
    void LogNetworkContext(string streamId);

    void ProbeRtsp(string rtspUrl);
}
