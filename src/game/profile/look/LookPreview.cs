namespace Game.Profile;

/// <summary>An avatar in its frame, large enough to see all of both.</summary>
public sealed class LookPreview : Component
{
    // The frames leave this part free for the face.
    const float Inset = 0.11f, Corner = 0.125f;

    Image avatar = null!, border = null!;

    public static LookPreview Create(SceneObject parent, float size) => Build.Group(parent, "Look").Object.Add<LookPreview>(look =>
    {
        look.Sized(size, size);
        look.avatar = Build.Picture(look.Object, "avatar-hidden").Fill(size * Inset, size * Inset, size * Inset, size * Inset);
        look.border = Build.Picture(look.Object, "border-default").Fill();
    });

    /// <summary>Without a picture it shows nobody in particular.</summary>
    public void Show(Sprite? avatarPicture, Sprite? borderPicture)
    {
        var face = avatarPicture ?? Build.Art("avatar-hidden")!;
        avatar.Sprite = Boxes.Framed($"look {face.GetHashCode()}", face, Transform.Rect.Width * Corner, 0);
        border.Sprite = borderPicture ?? Build.Art("border-default");
    }
}
