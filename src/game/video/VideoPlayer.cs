using System.Diagnostics;
using Media;

namespace Game.Video;

/// <summary>
/// Plays a recorded video, exact to the frame. It runs on game time: what is timed by that and what is seen agree, however fast a test steps the loop.
/// Where decoding falls behind, <see cref="Time"/> waits for it.
/// </summary>
public sealed class VideoPlayer : Component
{
    /// <summary>Without a new picture for so long a video that should play has failed.</summary>
    public const double Patience = 5;

    VideoFile? file;
    Task seeking = Task.CompletedTask;
    double time, waited;
    long? wanted;
    long lastFrame;
    int opened;

    /// <summary>The first picture is there. Until then everything but <see cref="Open"/> is remembered or harmless.</summary>
    public event Action? Prepared;

    /// <summary>The last picture has been seen to its end.</summary>
    public event Action? Ended;

    /// <summary>The video can't be played, or not any further, for the reason given.</summary>
    public event Action<string>? Failed;

    /// <summary>Why no video can be played here, or null.</summary>
    public static string? Missing => GStreamer.MissingForFiles;

    /// <summary>What is seen; null before <see cref="Prepared"/>. It changes in place.</summary>
    public Texture? Texture { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The video's length in seconds; 0 before <see cref="Prepared"/>.</summary>
    public double Length => file?.Seconds ?? 0;

    /// <summary>Seconds from the beginning. Setting it shows the picture of that time and neither starts nor stops the video.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Max(0, value);
            wanted = FrameAt(time);
        }
    }

    /// <summary>Loads a file in place of the one before, and stands on its first picture.</summary>
    public void Open(string path)
    {
        Close();
        OpenAsync(path, ++opened).Forget();
    }

    public void Play()
    {
        IsPlaying = true;
        waited = 0;
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Lets go of the file. The last picture stays.</summary>
    public void Close()
    {
        opened++;
        file?.Dispose();
        (file, time, wanted, IsPlaying) = (null, 0, null, false);
    }

    protected override void OnFrame()
    {
        if (file is null || !seeking.IsCompleted)
            return;
        if (wanted is { } number)
        {
            wanted = null;
            // Where it stands already nothing has to be looked for: it goes on at once.
            if (number != file.Current)
            {
                var sought = file;
                seeking = Task.Run(() => sought.Seek(number));
                return;
            }
        }
        if (file.TakeFailure() is { } failure)
        {
            Fail(failure);
            return;
        }
        var next = IsPlaying ? time + Clock.Delta : time;
        var isNew = file.TryRead(FrameAt(next), Show);
        if (!IsPlaying)
            return;
        var hasEnded = file.HasEnded;
        time = Math.Max(time, Math.Min(next, file.Decoded / file.FrameRate));
        // However fast a test steps the loop, the decoder is given its time.
        waited = isNew ? 0 : waited + Math.Min(Clock.Delta, Stopwatch.GetElapsedTime(lastFrame).TotalSeconds);
        lastFrame = Stopwatch.GetTimestamp();
        if (hasEnded && time < next)
        {
            IsPlaying = false;
            Ended?.Invoke();
        }
        else if (waited > Patience)
        {
            Fail("The video stands still");
        }
    }

    protected override void OnDestroy()
    {
        Close();
        Texture?.Dispose();
    }

    async Task OpenAsync(string path, int turn)
    {
        VideoFile found;
        try
        {
            found = await VideoFile.OpenAsync(path);
        }
        catch (Exception e) when (e is InvalidOperationException or NotSupportedException)
        {
            if (turn == opened)
                Fail(e.Message);
            return;
        }
        if (turn != opened)
        {
            found.Dispose();
            return;
        }
        file = found;
        wanted = time > 0 ? FrameAt(time) : null;
        file.TryRead(0, Show);
        Prepared?.Invoke();
    }

    /// <summary>A little is forgiven: 4.1 seconds are 122.99999 pictures.</summary>
    long FrameAt(double seconds) => (long)Math.Floor(seconds * (file?.FrameRate ?? 0) + 0.01);

    void Show(ReadOnlySpan<byte> pixels, int width, int height)
    {
        if (Texture is not { IsAlive: true } || Texture.Width != width || Texture.Height != height)
        {
            Texture?.Dispose();
            Texture = new Texture(width, height);
        }
        Texture.Write(pixels);
    }

    void Fail(string reason)
    {
        Debug.LogWarning("[VideoPlayer] " + reason);
        Close();
        Failed?.Invoke(reason);
    }
}
