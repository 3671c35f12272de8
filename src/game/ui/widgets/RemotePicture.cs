namespace Game.Ui;

/// <summary>A picture of the back end, whole and in its proportions, or the built-in one that comes closest.</summary>
public sealed class RemotePicture : Component
{
    [Inject] readonly IIconsService icons = null!;

    readonly Latest loading = new();

    public Image Image { get; private set; } = null!;

    /// <summary>Where it stands in room of another shape.</summary>
    public Alignment Alignment { get; set; } = Alignment.MiddleCenter;

    public static RemotePicture Create(SceneObject parent)
    {
        var room = Build.Group(parent, "Picture").Object.Add<RemotePicture>();
        room.Image = Build.Picture(room.Object, "default");
        return room;
    }

    public void Show(RemoteImageModel image, FallbackCategory fallback) => ShowAsync(image, fallback).Forget();

    protected override void OnDisable() => loading.Stop();

    async Task ShowAsync(RemoteImageModel image, FallbackCategory fallback)
    {
        var token = loading.Start();
        Image.Enabled = false;
        var sprite = await icons.GetSpriteAsync(image, PopupContext.GetBusinessName(this), fallback, token);
        if (sprite is null || token.IsCancellationRequested)
            return;
        (Image.Sprite, Image.Enabled) = (sprite, true);
        var room = Transform.Rect.Size / sprite.Size;
        Image.At(0, 0, sprite.Size.X * Math.Min(room.X, room.Y), sprite.Size.Y * Math.Min(room.X, room.Y), Alignment);
    }
}
