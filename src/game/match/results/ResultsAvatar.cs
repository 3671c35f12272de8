namespace Game.Match;

/// <summary>A player on his block, with his score.</summary>
public sealed partial class ResultsAvatar : Component
{
    const float RiseSeconds = 0.5f, CrownSeconds = 0.25f, CrownFall = 330, ThirdStep = 40;

    CosmeticAvatarViewUnifier cosmeticAvatar = null!;
    int place, points;

    /// <param name="number">Tells nameless opponents apart.</param>
    /// <param name="place">0 is the middle.</param>
    public void Setup(LobbyPlayer player, bool isLocalPlayer, int number, int place)
    {
        (this.place, points) = (place, player.CurrentScore);
        // At the side even a winner's block ends above the panel that hides its foot.
        block.SizeDelta = block.SizeDelta with { X = place == 0 ? MiddleWidth : SideWidth };
        nickname.Text = player.PlayerModel.ShownName(isLocalPlayer, number);
        nickname.Style = isLocalPlayer ? ownName : otherName;
        score.Text = $"{points}";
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
        // The third stands lower, unless he has won with the others.
        body.MoveTo(new Vector2(0, place == 2 && crown is null ? -ThirdStep : 0), RiseSeconds, new() { Delay = delay, Ease = Ease.OutBackBy(1.1f) });
        Tween.Count(0, points, RiseSeconds, value => score.Text = $"{value}", new() { Delay = delay, Owner = this });
        if (crown is not null)
            Crown(crown, delay + RiseSeconds);
    }

    // It falls on the winner's head, who feels it.
    void Crown(RectTransform crown, float delay)
    {
        crown.LocalScale = default;
        crown.AnchoredPosition = crownPlace + new Vector2(0, CrownFall);
        crown.ScaleTo(1, 0.1f, new() { Delay = delay });
        crown.MoveTo(crownPlace, CrownSeconds, new() { Delay = delay, Ease = Ease.InQuad });
        Tween.Sequence(
            steps => steps
                .Append(() => face.Transform.ScaleTo(new Vector2(1.06f, 0.9f), 0.06f))
                .Append(() => face.Transform.ScaleTo(1, 0.3f, new() { Ease = Ease.OutBackBy(3) })),
            new() { Delay = delay + CrownSeconds, Owner = this });
    }
}
