namespace Game.Rewards;

/// <summary>Lets icons fly from where something was won to where it belongs. Each call ends when the last icon has set out.</summary>
public interface IRewardExplosion
{
    Task TriggerExplosionToLocation(string code, uint amount, RectTransform startRect, RectTransform target);

    /// <summary>To the counter of the item in the header; nothing happens for what has none.</summary>
    Task TriggerExplosionOnHeader(string code, uint amount, RectTransform startRect);

    Task TriggerExplosionOnHeader(string code, uint amount, RewardExplosionOrigin origin);

    /// <summary>To the player's face in the header.</summary>
    Task TriggerExperienceExplosionOnHeader(uint amount, RectTransform startRect);

    Task TriggerExperienceExplosionOnHeader(uint amount, RewardExplosionOrigin origin);
}

/// <summary>Where icons set out, for those that fly on when the reward itself has gone.</summary>
/// <param name="Place">In the window.</param>
/// <param name="Size">As it is seen, in pixels.</param>
/// <param name="PopupBusinessName">The screen that showed the reward.</param>
public readonly record struct RewardExplosionOrigin(Vector2 Place, Vector2 Size, string? PopupBusinessName)
{
    public static RewardExplosionOrigin From(RectTransform rect) => new(
        rect.ToScreen(rect.Position), rect.Rect.Size * new Vector2(rect.WorldScale.X, rect.WorldScale.Y), PopupContext.GetBusinessName(rect));
}

public sealed class RewardExplosion(IRewardIconsService rewardIconsService) : IRewardExplosion
{
    const int MostIcons = 10;
    const float FlyDuration = 0.75f, SecondsBetween = 0.075f;

    /// <summary>A match may wait for its prize to arrive: a picture that is late is replaced.</summary>
    const float LongestWaitForPicture = 0.5f;

    /// <summary>How far the way bends aside, how far the icons keep apart there, and their largest side; in units.</summary>
    const float Bend = 200, Spread = 160, LargestSide = 256;

    static readonly Template<MovableRewardObject> movableTemplate = new("Flying reward", MovableRewardObject.Create);

    public Task TriggerExplosionToLocation(string code, uint amount, RectTransform startRect, RectTransform target) =>
        Fly(code, amount, RewardExplosionOrigin.From(startRect), target);

    public Task TriggerExplosionOnHeader(string code, uint amount, RectTransform startRect) =>
        TriggerExplosionOnHeader(code, amount, RewardExplosionOrigin.From(startRect));

    public Task TriggerExplosionOnHeader(string code, uint amount, RewardExplosionOrigin origin)
    {
        var target = code switch
        {
            ItemCodes.Cash or ItemCodes.BonusCash => TopHeaderAccessor.CashHolder,
            ItemCodes.Gems => TopHeaderAccessor.ChipHolder,
            _ when ItemCodes.Boosters.Contains(code) => TopHeaderAccessor.InventoryHolder,
            _ => null,
        };
        if (target is not { Object.IsAlive: true })
            return Task.CompletedTask;
        if (ItemCodes.IsCurrency(code))
            GameAudioManager.PlayClip(code == ItemCodes.Gems ? "prize_fly_gems" : "prize_fly_banknotes");
        return Fly(code, amount, origin, target);
    }

    public Task TriggerExperienceExplosionOnHeader(uint amount, RectTransform startRect) =>
        TriggerExperienceExplosionOnHeader(amount, RewardExplosionOrigin.From(startRect));

    public Task TriggerExperienceExplosionOnHeader(uint amount, RewardExplosionOrigin origin) =>
        TopHeaderAccessor.PlayerIcon is { Object.IsAlive: true } target ? Fly(ItemCodes.Nothing, amount, origin, target) : Task.CompletedTask;

    async Task Fly(string code, uint amount, RewardExplosionOrigin origin, RectTransform target)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(LongestWaitForPicture), Clock.Real);
        var sprite = code == ItemCodes.Nothing
            ? rewardIconsService.GetExperienceSprite()
            : await rewardIconsService.GetIconForRewardAsync(code, origin.PopupBusinessName, patience.Token);
        for (var left = Math.Clamp(amount, 1, MostIcons); left > 0 && target.Object.IsAlive; left--)
        {
            Launch(code, sprite, origin, target);
            await Wait.Seconds(SecondsBetween, target.Object.Destroyed);
        }
    }

    // The icon belongs to the target's screen, but not to the target, which hops when it is hit.
    static void Launch(string code, Sprite? sprite, RewardExplosionOrigin origin, RectTransform target)
    {
        var canvas = target.Object.InParents<Canvas>()!.Root;
        var unit = canvas.ScaleFactor;
        var icon = PoolManager.InstantiatePooledObject(movableTemplate, canvas.Transform);
        icon.Setup(code, sprite);
        icon.Transform.SizeDelta = Vector2.Min(origin.Size / unit, new Vector2(LargestSide));

        icon.Transform.Position = new Vector3(origin.Place, 0);

        var end = target.ToScreen(target.Position);
        var middle = (origin.Place + end) / 2;
        var bend = (end.X > origin.Place.X ? Bend : -Bend) * unit;
        // An icon that would leave the window on its way flies round the other side.
        if (middle.X + bend * 1.5f < 0 || middle.X + bend * 1.5f > Application.ScreenSize.X)
            bend = -bend;
        // Each a little aside of the others.
        var spread = new Vector2(Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f) * Spread * unit;
        icon.Transform.LocalAngles = new(0, 0, Random.Shared.Next(-20, 21));
        icon.Transform.PathTo([origin.Place, middle + new Vector2(bend, 0) + spread, end], FlyDuration, new()
        {
            Ease = Ease.InOutSine,
            Completed = () =>
            {
                PoolManager.Return(icon);
                Hop(target);
            },
        });
        icon.Transform.ScaleTo(0.2f, FlyDuration / 2, new() { Ease = Ease.Linear, Delay = FlyDuration / 2 });
    }

    static void Hop(RectTransform target)
    {
        Tween.StopAll(target);
        target.LocalScale = new(1.2f);
        target.ScaleTo(1, 0.2f);
    }
}
