namespace FenloLib.NavigationLayer;

/// <summary>Takes a small, blurred picture of the screen.</summary>
public static class BackdropBlurCapture
{
    const string ShaderName = "Hidden/Game/BackdropBlur", Offset = "_Offset";

    /// <summary>Popups on their way out: they are gone before the one that takes the picture, so it does not show them.</summary>
    internal static HashSet<Canvas> Leaving { get; } = [];

    /// <summary>The screen as it is at the end of this frame; the caller owns the picture. None without the shader.</summary>
    public static async Task<Texture?> CaptureAsync(int downsample, int iterations)
    {
        if (!Material.Exists(ShaderName))
        {
            Debug.LogWarning($"[BackdropBlurCapture] Shader '{ShaderName}' not found. Popups open without a blurred backdrop until the engine has it.");
            return null;
        }
        downsample = Math.Clamp(downsample, 0, 5);
        iterations = Math.Clamp(iterations, 1, 8);
        await Wait.EndOfFrame();
        var width = Math.Max(1, (int)Application.ScreenSize.X >> downsample);
        var height = Math.Max(1, (int)Application.ScreenSize.Y >> downsample);
        foreach (var canvas in Leaving)
            canvas.Enabled = false;
        var latest = Application.Capture(width, height);
        foreach (var canvas in Leaving)
            canvas.Enabled = true;
        var next = new Texture(width, height);
        var material = new Material(ShaderName);
        for (var pass = 0; pass < iterations; pass++)
        {
            material.Set(Offset, pass + 0.5f);
            next.DrawFrom(latest, material);
            (latest, next) = (next, latest);
        }
        next.Dispose();
        return latest;
    }
}
