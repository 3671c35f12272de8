/*
 * Draws one player as a face over a name, larger and in another colour for the local one. Create
 * builds the parts, Setup fills them for a match, and Hop moves only the face, so the name stays
 * still.
 */
namespace Game.GameFlow;

/// <summary>One of those who play for the prize.</summary>
public sealed class RewardArenaAvatar : Component
{
    Label nickname = null!;
    RectTransform face = null!;
    CosmeticAvatarViewUnifier cosmeticAvatar = null!;

    public static RewardArenaAvatar Create(SceneObject parent, bool isLocalPlayer) => Build.Group(parent, "Player").Object.Add<RewardArenaAvatar>(player =>
    {
        var size = isLocalPlayer ? 222 : 190;
        player.Sized(290, size + 82);
        var face = Build.Face(player.Object, "avatar-default", size, isLocalPlayer).At(0, 0, Alignment.UpperCenter);
        // With its pivot on the upper edge, where it is anchored, the face rests at y 0, the
        // height to which Hop brings it back.
        face.Transform.SetPivot(new(0.5f, 1), keepPlace: true);
        (player.face, player.cosmeticAvatar) = (face.Transform, new(face));
        player.nickname = Build.Text(player.Object, "", TextStyles.RowTitle.Outlined().In(isLocalPlayer ? Palette.Sun : Palette.White)).At(0, 0, 290, 56, Alignment.LowerCenter);
    });

    public void Setup(IPlayerModel player, bool isLocalPlayer, int number)
    {
        nickname.Text = player.ShownName(isLocalPlayer, number);
        // Without a profile the name is still set and the face stays as it was.
        if (player.Profile is { } profile)
            cosmeticAvatar.Setup(profile);
    }

    public void Hop(float height, float delay) => Tween.Sequence(
        steps => steps
            .Append(() => face.MoveYTo(height, 0.13f))
            .Append(() => face.MoveYTo(0, 0.13f, new() { Ease = Ease.InQuad })),
        new() { Delay = delay, Owner = this });
}
