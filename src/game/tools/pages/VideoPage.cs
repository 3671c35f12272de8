/*
 * Downloads a video and plays it together with its sound track, which is read separately from the
 * same file. PlayAsync ends what was playing, fetches the file and opens it; the picture and sound
 * start only when the player reports Prepared. Build must run before anything else, since it makes
 * the player, the sound and the status line that the other methods use.
 */
using Media;

namespace Game.Tools;

/// <summary>Plays a recorded video with its sound.</summary>
sealed class VideoPage(CancellationToken ended) : IDebugPage
{
    const float Height = 500;

    readonly TutorialDownloadService downloads = new();
    readonly Latest playing = new(ended);
    VideoPlayer player = null!;
    AudioSource sound = null!;
    Label status = null!;

    public string Title => "Video";

    public void Build(DebugPageView view)
    {
        view.AddInput("Address of an MP4 file", AppDeclinationManager.AppDeclination.ActiveUrl + "/files/tutorial/match.mp4", address => PlayAsync(address.Trim()).Forget(), "Play");
        view.AddButton("Stop", StopPlaying);
        status = view.AddText("", "");
        // Hidden until Prepared hands over a texture.
        var picture = Ui.Build.Group(view.AddSpace(Height), "Video").Object.Add<Image>(image => image.Enabled = false);
        sound = picture.Object.Add<AudioSource>();
        player = picture.Object.Add<VideoPlayer>();
        player.Failed += reason => status.Text = reason;
        player.Prepared += () =>
        {
            var texture = player.Texture!;
            (picture.Texture, picture.Enabled) = (texture, true);
            // The width keeps the video's shape: 1920 by 1080 is drawn about 889 by 500.
            picture.At(0, 0, Height * texture.Width / texture.Height, Height, Alignment.MiddleCenter);
            GameAudioManager.PauseMusic();
            player.Play();
            sound.Play();
        };
    }

    public void OnClose() => StopPlaying();

    async Task PlayAsync(string address)
    {
        StopPlaying();
        var token = playing.Start();
        status.Text = "Loading ...";
        var path = await downloads.DownloadVideo(address, token);
        var samples = path is null ? null : await SoundTrack.ReadAsync(path);
        // ReadAsync takes no token, so a Stop or another Play during the wait is noticed here,
        // before the old request can touch the status or the player.
        if (token.IsCancellationRequested)
            return;
        status.Text = path is null ? "The video cannot be loaded. The log says why." : "";
        if (path is null)
            return;
        // Without samples the clip is null and the video plays silently.
        sound.Clip = samples is null ? null : new AudioClip(samples);
        player.Open(path);
    }

    void StopPlaying()
    {
        playing.Stop();
        GameAudioManager.ResumeMusic();
        player.Close();
        sound.Stop();
    }
}
