using Engine;
using Game.Matchmaking;
using Game.Profile;
using Game.Session;
using Game.Theme;

namespace Game.GameFlow;

/// <summary>One of those who play for the prize.</summary>
public sealed class RewardArenaAvatar : Component
{
    Label nickname = null!;
    CosmeticAvatarViewUnifier cosmeticAvatar = null!;

    public static RewardArenaAvatar Create(SceneObject parent, bool isLocalPlayer) => Build.Group(parent, "Player").Object.Add<RewardArenaAvatar>(player =>
    {
        var size = isLocalPlayer ? 222 : 190;
        player.Sized(290, size + 82);
        player.cosmeticAvatar = new(Build.Face(player.Object, "avatar-default", size, isLocalPlayer).At(0, 0, Alignment.UpperCenter));
        player.nickname = Build.Text(player.Object, "", TextStyles.RowTitle.Outlined().In(isLocalPlayer ? Palette.Sun : Palette.White)).At(0, 0, 290, 56, Alignment.LowerCenter);
    });

    public void Setup(IPlayerModel player, bool isLocalPlayer, int number)
    {
        nickname.Text = player.ShownName(isLocalPlayer, number);
        if (player.Profile is { } profile)
            cosmeticAvatar.Setup(profile);
    }
}
