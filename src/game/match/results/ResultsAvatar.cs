using Engine;
using Game.Matchmaking;
using Game.Profile;

namespace Game.GameFlow;

/// <summary>A player on his block, with his score.</summary>
public sealed partial class ResultsAvatar : Component
{
    const float RiseSeconds = 0.5f;

    CosmeticAvatarViewUnifier cosmeticAvatar = null!;
    int place;

    /// <param name="place">0 is the middle.</param>
    public void Setup(LobbyPlayer player, bool isLocalPlayer, int place)
    {
        this.place = place;
        nickname.Text = player.PlayerModel.ShownName(isLocalPlayer, place);
        nickname.Style = isLocalPlayer ? ownName : otherName;
        score.Text = player.CurrentScore.ToString();
        cosmeticAvatar.Cancel();
        ShowDefaultFace();
        if (player.PlayerModel.Profile is { } profile)
            cosmeticAvatar.Setup(profile);
    }

    // From behind the panel, the winner last.
    protected override void OnEnable()
    {
        var delay = place == 0 ? 0.3f : 0.2f - 0.1f * place;
        body.AnchoredPosition = new(0, -Height);
        body.MoveTo(default, RiseSeconds, new() { Delay = delay, Ease = Ease.OutBackBy(1.1f) });
        if (crown is null)
            return;
        crown.LocalScale = default;
        crown.ScaleTo(1, 0.35f, new() { Delay = delay + RiseSeconds, Ease = Ease.OutBackBy(2.5f) });
    }
}
