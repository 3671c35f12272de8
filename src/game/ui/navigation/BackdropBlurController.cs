namespace FenloLib.NavigationLayer;

/// <summary>A popup's blurred picture of the screen behind it.</summary>
public sealed class BackdropBlurController
{
    Texture? texture;

    // Counts captures and releases; a capture that is no longer the newest is thrown away.
    int epoch;

    /// <summary>Shows the picture; none for popups without one.</summary>
    public Image? TargetImage { get; set; }

    /// <summary>Halvings of the size, 0 to 5.</summary>
    public int Downsample { get; set; } = 3;

    /// <summary>Passes of the blur, 1 to 8; each reaches further.</summary>
    public int Iterations { get; set; } = 4;

    public void Initialise()
    {
        if (TargetImage is not null)
            TargetImage.Enabled = false;
    }

    public async Task CaptureAsync()
    {
        // A popup that is still on the screen keeps its picture: a new one would show the popup itself.
        if (TargetImage is null or { Enabled: true })
            return;
        var thisEpoch = ++epoch;
        if (await BackdropBlurCapture.CaptureAsync(Downsample, Iterations) is not { } captured)
            return;
        if (thisEpoch != epoch || !TargetImage.IsAlive)
        {
            captured.Dispose();
            return;
        }
        texture?.Dispose();
        TargetImage.Texture = texture = captured;
        TargetImage.Enabled = true;
    }

    public void Release()
    {
        epoch++;
        if (TargetImage is not null)
            (TargetImage.Texture, TargetImage.Enabled) = (null, false);
        texture?.Dispose();
        texture = null;
    }
}
