/*
 * Shows one player's score, crown and grabs, and animates what has changed since the last data.
 * SetupAvatar gives the seat to a player and InitSnapshot sets where he stands; after that
 * UpdateFromMatchData and OnRoundEnded compare new data with the snapshot before they replace it.
 * When no grabs are left the seat is darkened, mostly after a delay, and SetDisabled is the one
 * place that settles this and stops a delay still running.
 */
namespace Game.Machines;

/// <summary>One player's place in the header.</summary>
public sealed partial class MachineHeaderAvatar : Component, IPointerClick
{
    const float OutOfMovesDelay = 2;

    CosmeticAvatarViewUnifier cosmeticAvatar = null!;
    /// <summary>
    /// The data shown last, or null if none has come; gains and used grabs are measured against it.
    /// </summary>
    ParticipantMetadataModel? snapshot;
    Tween? outOfMoves;

    public string? PlayerId { get; private set; }

    public Action? Clicked { get; set; }

    /// <summary>Nobody sits here.</summary>
    public void Clear()
    {
        PlayerId = null;
        snapshot = null;
        // Also stops a pending delay, which would otherwise darken the seat for the next player.
        SetDisabled(false);
        SetWinning(false);
        SetScore(0);
        Object.IsActive = false;
    }

    public void SetupAvatar(LobbyPlayer player)
    {
        // The last player's score, crown and snapshot must go first, or the new one would be
        // measured against them.
        Clear();
        PlayerId = player.PlayerModel.PlayerId;
        Object.IsActive = true;
        if (player.PlayerModel.Profile is not { } profile)
            return;
        nickname.Text = profile.Nickname ?? "";
        cosmeticAvatar.Setup(profile);
    }

    /// <summary>
    /// Takes the standing as it is, without animation: what happened before this screen joined is
    /// not news.
    /// </summary>
    public void InitSnapshot(ParticipantMetadataModel participant)
    {
        snapshot = participant;
        SetScore(participant.Score);
        SetDisabled(!CanGrab(participant));
    }

    public void UpdateFromMatchData(ParticipantMetadataModel participant)
    {
        // Fewer grabs than before mean that one was used, as from 3 to 2. Without a snapshot the
        // comparison is false and nothing pops.
        if (participant.GrabsRemaining < snapshot?.GrabsRemaining)
            AnimateGrab();
        // Needs the old snapshot for the gain, so the new one is stored at the end.
        ShowScore(participant);
        if (CanGrab(participant))
            SetDisabled(false);
        else if (!isOwn)
            DisableLater();
        snapshot = participant;
    }

    /// <summary>Only the local player hears of his rounds.</summary>
    public void OnRoundEnded(RoundEndModel round)
    {
        ShowScore(round.View);
        snapshot = round.View;
        // With grabs left the seat stays as it is. After the last one a win leaves time to see the
        // gain, while a loss darkens the seat at once.
        if (round.View.GrabsRemaining > 0)
            return;
        if (round.IsWin)
            DisableLater();
        else
            SetDisabled(true);
    }

    public void SetWinning(bool isWinning) => crown.Object.IsActive = isWinning;

    public void SetScore(int score) => scoreText.Text = $"{score}";

    /// <summary>No grabs left, or gone.</summary>
    public void SetDisabled(bool isDisabled)
    {
        // Whatever is settled now overrides a delay still running, so a player who can grab again
        // is not darkened later.
        outOfMoves?.Stop();
        outOfMovesLook.IsActive = isDisabled;
    }

    public void AnimateScore(int gain)
    {
        if (isOwn)
            GameAudioManager.PlayClip("ball_caught");
        gainText.Text = $"+{gain}";
        // Comes before the move, because Pop stops the tweens on this transform and would end the
        // rise as well.
        Pop(gainText.Transform);
        gainText.Transform.AnchoredPosition = gainPlace;
        gainText.Transform.MoveYTo(gainPlace.Y + GainRise, 1.1f);
        scoreText.Transform.LocalScale = new(1.3f);
        scoreText.Transform.ScaleTo(1, 0.4f);
    }

    public void AnimateGrab() => Pop(grabIcon.Transform);

    public void AnimateBooster(Sprite? icon)
    {
        boosterIcon.Sprite = icon;
        Pop(boosterIcon.Transform);
    }

    void IPointerClick.PointerClick(PointerEvent e) => Clicked?.Invoke();

    /// <summary>
    /// Whoever has left cannot grab, even with grabs remaining.
    /// </summary>
    static bool CanGrab(ParticipantMetadataModel participant) => participant is { Left: false, GrabsRemaining: > 0 };

    void ShowScore(ParticipantMetadataModel participant)
    {
        // From 5 to 8 it shows +3. A score that is equal, lower or the first to come is written
        // without animation.
        if (participant.Score > snapshot?.Score)
            AnimateScore(participant.Score - snapshot.Score);
        SetScore(participant.Score);
    }

    // A moment to see what the last grab brought.
    void DisableLater()
    {
        // Data may come again during the wait; starting anew each time would put the darkening
        // off, so a running delay is kept.
        if (outOfMoves is not { IsRunning: true } && !outOfMovesLook.IsActive)
            outOfMoves = Tween.After(OutOfMovesDelay, () => SetDisabled(true), new() { Owner = this });
    }

    /// <summary>
    /// Grows from nothing to 1.3, settles at 1, holds for half a second and vanishes: 1.3 seconds
    /// in all. A new pop cuts off the old one and starts again from zero.
    /// </summary>
    static void Pop(RectTransform rect)
    {
        Tween.StopAll(rect);
        rect.LocalScale = default;
        Tween.Sequence(steps => steps
            .Append(() => rect.ScaleTo(1.3f, 0.4f, new() { Ease = Ease.OutExpo }))
            .Append(() => rect.ScaleTo(1, 0.2f, new() { Ease = Ease.InExpo }))
            .Append(() => rect.ScaleTo(0, 0.2f, new() { Ease = Ease.InExpo, Delay = 0.5f })), new() { Target = rect });
    }
}
