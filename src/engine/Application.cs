using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Engine;

public enum Reachability
{
    NotReachable = 0,
    ReachableViaCarrierDataNetwork = 1,
    ReachableViaLocalAreaNetwork = 2,
}

/// <summary>The running program and the device it believes to run on.</summary>
public static class Application
{
    static CancellationTokenSource exit = new();
    static Vector2 screenSize = new(540, 1080);
    static Reachability lastReachability = Reachability.ReachableViaLocalAreaNetwork;
    static double reachabilityReadAt = double.NegativeInfinity;

    public static string Version { get; set; } = "0.0.0.0";
    public static string DataFolder { get; set; } = Path.Combine(Path.GetTempPath(), "jentri");

    /// <summary>Frames a second; 0 or less is without limit.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>The window in pixels.</summary>
    public static Vector2 ScreenSize
    {
        get => screenSize;
        set
        {
            if (screenSize == value || value.X < 1 || value.Y < 1)
                return;
            screenSize = value;
            foreach (var canvas in Scene.Loaded.SelectMany(s => s.Roots).SelectMany(r => r.AllInChildren<Canvas>()))
                canvas.Fit();
            Stage.Touch();
        }
    }

    public static Reachability Reachability
    {
        get
        {
            // Asking the system costs more than a frame may; once a second is enough.
            if (Clock.Now - reachabilityReadAt < 1)
                return lastReachability;
            reachabilityReadAt = Clock.Now;
            return lastReachability = ReachabilitySource();
        }
    }

    /// <summary>Where <see cref="Reachability"/> comes from; a back end on this machine needs no network.</summary>
    public static Func<Reachability> ReachabilitySource
    {
        get;
        set
        {
            field = value;
            reachabilityReadAt = double.NegativeInfinity;
        }
    } = ReadReachability;

    public static string Clipboard { get => Window.Clipboard; set => Window.Clipboard = value; }

    public static bool IsRunning => !exit.IsCancellationRequested;

    /// <summary>Cancelled when the program ends.</summary>
    public static CancellationToken Exit => exit.Token;
    public static bool IsPaused { get; private set; }

    /// <summary>Lost when the window is minimised, gained when it is restored; never by keyboard focus.</summary>
    public static event Action<bool>? FocusChanged;
    public static event Action? Quitting;

    /// <summary>The window's picture in the lists of the desktop.</summary>
    public static void SetIcon(Sprite icon) => Window.SetIcon(icon);

    /// <summary>Where on the desktop another window of this width lies beside the game; null when the game has none.</summary>
    public static (int X, int Y)? FindPlaceBeside(int width) => Window.FindPlaceBeside(width);

    /// <summary>Opens a web page in the player's browser, and answers whether there is one. Everything but an absolute http or https address is refused.</summary>
    public static async Task<bool> OpenUrlAsync(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps)
        {
            EngineLog.Write(LogType.Warning, "Refused to open an address that is no web page.");
            return false;
        }

        try
        {
            using var opener = Process.Start(Opener(address.AbsoluteUri));
            if (opener is null)
                return true;
            // Without a browser it soon gives up; with one it may stay as long as that.
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(3));
            await opener.WaitForExitAsync(patience.Token);
            return opener.ExitCode == 0;
        }
        catch (OperationCanceledException)
        {
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Write(e, null);
            return false;
        }

        // The address is one argument of one program; no shell reads it.
        static ProcessStartInfo Opener(string argument) =>
            OperatingSystem.IsWindows() ? new ProcessStartInfo(argument) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [argument]);
    }

    /// <summary>What the canvases show now, at the asked size.</summary>
    public static Texture Capture(int width, int height)
    {
        Stage.Draw(isCapture: true);
        var info = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        var picture = new SKBitmap(info);
        using var pixels = Stage.Picture.PeekPixels();
        pixels.ScalePixels(picture.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new Texture(picture);
    }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit()
    {
        if (!IsRunning)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(Quitting))
            Loop.Guard(handler);
        Loop.Guard(exit.Cancel);
    }

    /// <summary>The window was minimised or restored.</summary>
    internal static void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        // The release of a finger or button may never be heard of: a claw must not run on.
        if (paused)
            Input.Lose();
        if (paused)
            TellFocus();
        Tell(component => component.Pause(paused));
        if (!paused)
            TellFocus();

        void TellFocus()
        {
            foreach (var handler in Delegate.EnumerateInvocationList(FocusChanged))
                Loop.Guard(() => handler(!paused));
            Tell(component => component.Focus(!paused));
        }

        static void Tell(Action<Component> each)
        {
            foreach (var component in Scene.Loaded.SelectMany(s => s.Roots).SelectMany(r => r.AllInChildren<Component>()))
                if (component.IsRunning)
                    each(component);
        }
    }

    internal static void Reset()
    {
        exit = new CancellationTokenSource();
        screenSize = new Vector2(540, 1080);
        FrameRate = 60;
        IsPaused = false;
        FocusChanged = null;
        Quitting = null;
        ReachabilitySource = ReadReachability;
    }

    static Reachability ReadReachability() =>
        System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable() ? Reachability.ReachableViaLocalAreaNetwork : Reachability.NotReachable;
}
