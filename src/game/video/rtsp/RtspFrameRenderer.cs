namespace Game.Video;

/// <summary>The texture that shows the newest picture; a new one when the picture's size changes.</summary>
public sealed class RtspFrameRenderer : IDisposable
{
    bool outputChanged;

    public Texture? Output { get; private set; }
    public int Width => Output?.Width ?? 0;
    public int Height => Output?.Height ?? 0;

    public void Upload(ReadOnlySpan<byte> pixels, int width, int height)
    {
        if (Output is null || width != Width || height != Height)
        {
            Output?.Dispose();
            Output = new Texture(width, height);
            outputChanged = true;
        }
        Output.Write(pixels);
    }

    /// <summary>True once after each change of the texture.</summary>
    public bool TakeOutputChanged()
    {
        var changed = outputChanged;
        outputChanged = false;
        return changed;
    }

    public void Dispose()
    {
        Output?.Dispose();
        Output = null;
    }
}
