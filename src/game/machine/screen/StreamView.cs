namespace Game.Machines;

/// <summary>The machine's live picture over its whole rectangle, cropped, never squeezed; without one it says what is going on.</summary>
public sealed class StreamView : Component
{
    Image video = null!;
    ClawSpinner spinner = null!;
    Label text = null!;

    /// <summary>Runs once a frame while the view is seen.</summary>
    public Action? OnUpdateAction { get; set; }

    public static StreamView Create(SceneObject parent)
    {
        var view = Build.Group(parent, "Stream").Object.Add<StreamView>().Fill();
        Build.Backdrop(view.Object).TakesTouches = false;
        view.spinner = Build.Spinner(view.Object, 220).At(0, 40, Alignment.MiddleCenter);
        view.text = Build.Reading(view.Object, "", TextStyles.Black(46).Outlined(), TextAlign.Center).At(0, 240, 900, 200, Alignment.MiddleCenter);
        view.video = Build.Group(view.Object, "Video").Object.Add<Image>(image => (image.TakesTouches, image.Enabled) = (false, false)).Fill();
        return view;
    }

    public void ShowLoading() => ShowText(LocKeys.Network.AttemptingReconnect, isWaiting: true);

    public void ShowText(string key, bool isWaiting = false)
    {
        (video.Enabled, video.Texture) = (false, null);
        spinner.Object.IsActive = isWaiting;
        text.Text = LocalizationService.Get(key);
    }

    public void PassTexture(Texture texture)
    {
        (video.Enabled, video.Texture) = (true, texture);
        // Turning unseen beneath the picture, it would have the screen drawn anew.
        spinner.Object.IsActive = false;
        Crop();
    }

    protected override void OnFrame() => OnUpdateAction?.Invoke();

    protected override void OnResized() => Crop();

    void Crop()
    {
        if (video.Texture is not { } texture)
            return;
        var room = Transform.Rect.Size;
        var excess = (float)texture.Width / texture.Height / (room.X / room.Y);
        var (width, height) = excess > 1 ? (1 / excess, 1f) : (1f, excess);
        video.UvRect = new((1 - width) / 2, (1 - height) / 2, width, height);
    }
}
