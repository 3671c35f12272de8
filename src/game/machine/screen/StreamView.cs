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
        view.video = Build.Group(view.Object, "Video").Object.Add<Image>(image => (image.TakesTouches, image.Enabled) = (false, false)).Fill();
        view.spinner = Build.Spinner(view.Object, 220).At(0, 40, Alignment.MiddleCenter);
        view.text = Build.Reading(view.Object, "", TextStyles.Black(46).Outlined(), TextAlign.Center).At(0, 240, 900, 200, Alignment.MiddleCenter);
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
        Announce(false);
        Crop();
    }

    /// <summary>Says that the picture stands still, and darkens it: nobody may take it for what the claw does now.</summary>
    public void ShowStill(bool isStill)
    {
        if (video.Enabled && isStill != spinner.Object.IsActive)
            Announce(isStill);
    }

    protected override void OnFrame() => OnUpdateAction?.Invoke();

    protected override void OnResized() => Crop();

    void Announce(bool isStill)
    {
        spinner.Object.IsActive = isStill;
        text.Text = isStill ? LocalizationService.Get(LocKeys.Network.AttemptingReconnect) : "";
        video.Color = isStill ? new Color(0.4f, 0.4f, 0.4f) : Color.White;
    }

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
