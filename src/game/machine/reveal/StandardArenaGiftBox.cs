namespace Game.GameFlow;

/// <summary>A chest that drops in, cannot hold what is inside, and opens.</summary>
public sealed partial class StandardArenaGiftBox : Component
{
    const float RestSeconds = 0.7f;

    public event Action? Landed;

    public event Action? Opened;

    /// <summary>Shut, with this prize in it.</summary>
    public void SetupBox(string amount, Sprite? picture)
    {
        value.Text = amount;
        foreach (var image in rewardImages)
            image.Sprite = picture;
        Object.IsActive = false;
        (prize.LocalScale, inside.LocalScale, lid.LocalScale) = (Vector3.Zero, new(1, 0, 1), Vector3.One);
        (rays.Alpha, light.Alpha) = (0, 0);
        chest.AnchoredPosition = chestPlace + new Vector2(0, 1500);
    }

    /// <summary>Ends when the prize has been seen; gives the place from where it flies on.</summary>
    public async Task<RectTransform> Open()
    {
        Object.IsActive = true;
        // The sound has the whole of it: the fall, the knocks and the lid.
        GameAudioManager.PlayChestOpen();
        await PlayAppear().End(Object.Destroyed);
        await PlayOpening().End(Object.Destroyed);
        await Wait.Seconds(RestSeconds, Object.Destroyed);
        return start;
    }

    Tween PlayAppear() => Tween.Sequence(steps => steps
        .Append(() => chest.MoveTo(chestPlace, 0.3f, new() { Ease = Ease.InQuad }))
        .Call(Land)
        .Append(() => chest.ScaleTo(new Vector2(1.12f, 0.84f), 0.06f))
        .Append(() => chest.ScaleTo(1, 0.14f, new() { Ease = Ease.OutBack })));

    void Land()
    {
        VibrationManager.Vibrate();
        Landed?.Invoke();
    }

    // Three knocks from inside, each harder; then the lid flies open.
    Tween PlayOpening() => Tween.Sequence(steps =>
    {
        steps.Wait(1.1f);
        foreach (var (at, angle, jump) in new[] { (0, 3, 12), (0.2f, -5, 22), (0.4f, 7, 32) })
        {
            steps
                .Insert(at, () => chest.TurnTo(angle, 0.06f))
                .Insert(at, () => lid.MoveTo(lidPlace + new Vector2(0, jump), 0.06f))
                .Insert(at + 0.06f, () => chest.TurnTo(0, 0.12f, new() { Ease = Ease.OutBack }))
                .Insert(at + 0.06f, () => lid.MoveTo(lidPlace, 0.1f, new() { Ease = Ease.InQuad }));
        }

        steps
            .Insert(0.6f, () => lid.ScaleTo(new Vector2(1, 0), 0.08f, new() { Ease = Ease.InQuad }))
            .Insert(0.68f, () => inside.ScaleTo(1, 0.25f, new() { Ease = Ease.OutBack }))
            .Insert(0.68f, () => light.FadeTo(1, 0.12f))
            .Insert(0.68f, () => rays.FadeTo(1, 0.3f))
            .Insert(0.85f, () =>
            {
                ShowReward();
                return null;
            });
    });

    void ShowReward()
    {
        VibrationManager.Vibrate();
        GameAudioManager.PlayClip("prize_revealed");
        confetti.Burst(90, mouth, 90, 100, 3600);
        Opened?.Invoke();
        Tween.Sequence(
            steps => steps
                .Append(() => prize.ScaleTo(1.1f, 0.4f, new() { Ease = Ease.OutExpo }))
                .Append(() => prize.ScaleTo(1, 0.1f, new() { Ease = Ease.InExpo })),
            new() { Owner = this });
    }
}
