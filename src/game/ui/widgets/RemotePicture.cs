namespace Game.Ui;

/// <summary>A picture of the back end, whole and in its proportions, or the built-in one that comes closest.</summary>
public sealed class RemotePicture : Component
{
    [Inject] readonly IIconsService icons = null!;

    readonly Latest loading = new();
    (RemoteImageModel Picture, FallbackCategory Fallback)? awaited;

    public Image Image { get; private set; } = null!;

    /// <summary>Where it stands in room of another shape.</summary>
    public Alignment Alignment { get; set; } = Alignment.MiddleCenter;

    public static RemotePicture Create(SceneObject parent)
    {
        var room = Build.Group(parent, "Picture").Object.Add<RemotePicture>();
        room.Image = Build.Picture(room.Object, "default");
        return room;
    }

    public void Show(RemoteImageModel image, FallbackCategory fallback)
    {
        awaited = (image, fallback);
        ShowAsync(image, fallback).Forget();
    }

    // What had not come when the screen was left is asked for again.
    protected override void OnEnable()
    {
        if (awaited is { } missing)
            ShowAsync(missing.Picture, missing.Fallback).Forget();
    }

    protected override void OnDisable() => loading.Stop();

    async Task ShowAsync(RemoteImageModel image, FallbackCategory fallback)
    {
        var token = loading.Start();
        Image.Enabled = false;
        var sprite = await icons.GetSpriteAsync(image, PopupContext.GetBusinessName(this), fallback, token);
        if (token.IsCancellationRequested)
            return;
        awaited = null;
        if (sprite is null)
            return;
        (Image.Sprite, Image.Enabled) = (sprite, true);
        var room = Transform.Rect.Size / sprite.Size;
        Image.At(0, 0, sprite.Size.X * Math.Min(room.X, room.Y), sprite.Size.Y * Math.Min(room.X, room.Y), Alignment);
    }
}
