/*
 * Shows the player the first reward of the tutorial's configuration and lets him claim it with one
 * tap. ExecuteAsync has LoadAsync fill the texts and the icon first, so that the chest animation
 * only reveals things that are ready; without a reward the step fails before anything moves. The
 * claim button can be pressed only between the end of the animation and the first tap. After the
 * tap the icon flies to the bag, and the tutorial is complete.
 */
namespace Game.Tutorial;

/// <summary>A chest opens, and the player's first booster is in it; a tap sends it to his bag.</summary>
public sealed partial class ClaimBoosterStep : ATutorialStep
{
    const int InventoryPage = 1, InventoryLimit = 100;
    const float SecondsToRead = 2;

    [Inject] readonly ITutorialResource tutorialResource = null!;
    [Inject] readonly IPlayerItemsResource playerItemsResource = null!;
    [Inject] readonly IItemsModel itemsModel = null!;
    [Inject] readonly IRewardIconsService iconsService = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        claimButton.Interactable = false;
        if (await LoadAsync(token) is not { } code)
            return TutorialFlowResult.Fail;
        await PlayClaimAnimationAsync(token);
        claimButton.Interactable = true;
        await claimButton.NextClick(token);
        claimButton.Interactable = false;
        analytics.Track_BoosterFtueGrabFree();

        await firstStageGroup.FadeTo(0, 0.25f).End(token);
        tintedBack.Show(10, HomeHeader.Bag.Transform);
        // Lasts at least one second, and longer if the explosion does. Only the wait gets the
        // token, and WhenAll ends when both have ended, so a cancellation is noticed here only
        // after the explosion's own task is over.
        await Task.WhenAll(rewardExplosion.TriggerExplosionToLocation(code, 1, rewardIcon.Transform, HomeHeader.Bag.Transform), Wait.Seconds(1, token));
        return TutorialFlowResult.CompleteTutorial;
    }

    // Fills the screen; gives the booster's code, or null when there is none to be had.
    async Task<string?> LoadAsync(CancellationToken token)
    {
        var configuration = tutorialResource.GetFtueGeneralConfig(IdTutorial.BoosterFTUE, token);
        var inventory = playerItemsResource.GetInventory(InventoryPage, InventoryLimit, token);
        // Both requests are already running, so they take as long as the slower one, and reading
        // Result below cannot block.
        await Task.WhenAll(configuration, inventory);
        // Only the first reward counts, however many are listed. A failed answer, missing data and
        // an empty list all end here, while a missing inventory does not stop the step.
        if (configuration.Result is not { Success: true, Data.Rewards: [var reward, ..] })
        {
            Debug.LogError("[ClaimBoosterStep] There is no booster to give");
            return null;
        }

        // Any item with a quantity above 0 will do, not just this booster. Without inventory data
        // the comparison gives false, and the headline keeps its text.
        if (inventory.Result.Data?.AvailableItems.Exists(item => item.Quantity > 0) == true)
            headline.Says(LocKeys.Tutorial.BoosterUnlocked);
        // One that the bag does not list can be claimed all the same.
        var code = reward.RewardCode;
        var item = inventory.Result.Data?.AvailableItems.Find(item => item.Code == code);
        // The bag's name comes first, then the model's, then the bare code. Underscores become
        // spaces in whichever is taken: "big_claw" is shown as "big claw".
        titleBig.Text = (item?.Name ?? itemsModel.GetName(code) ?? code).Replace('_', ' ');
        descriptionSmall.Text = item?.Description ?? "";
        rewardIcon.Sprite = await iconsService.GetIconForCodeAsync(code, PopupContext.GetBusinessName(Transform), FallbackCategory.Boosters, token) ?? rewardIcon.Sprite;
        return code;
    }

    /// <summary>
    /// Steps are handed over as functions because calling them starts their tweens. OpenChest runs
    /// a sequence of its own that is not awaited here; its 0.25 + 0.3 seconds must fit into the
    /// wait of 1.16, or the chest fades out while it still moves.
    /// </summary>
    Task PlayClaimAnimationAsync(CancellationToken token) => Tween.Sequence(
        steps => steps
            .Append(() => mainPanel.FadeTo(1, 0.1f))
            .Append(() => chest.FadeTo(1, 0.23f))
            .Call(OpenChest)
            .Wait(1.16f)
            .Append(() => chest.FadeTo(0, 0.23f))
            .Call(sparks.StopStream)
            .Append(ShowBooster)
            .Wait(SecondsToRead)
            .Append(MakeRoom)
            .Append(() => underCanvasGroup.FadeTo(1, 0.3f))
            .Append(() => badge.FadeTo(1, 0.2f)),
        new() { Target = this, Owner = this }).End(token);

    void OpenChest()
    {
        GameAudioManager.PlayChestOpen();
        var picture = chestPicture.Transform;
        Tween.Sequence(
            steps => steps
                .Append(() => picture.ScaleTo(new Vector2(1.1f, 0.86f), 0.25f, new() { Ease = Ease.OutQuad }))
                .Call(() =>
                {
                    chestPicture.Sprite = Build.Art("chest-open");
                    sparks.Stream(70, new(0, 60), 90, 70, 1300);
                })
                .Append(() => picture.ScaleTo(1, 0.3f, new() { Ease = Ease.OutBack })),
            new() { Owner = this });
    }

    /// <summary>
    /// Only the fade is returned, so the sequence goes on after 0.23 seconds while the scaling
    /// needs 0.3; the reading time that follows covers the rest.
    /// </summary>
    Tween ShowBooster()
    {
        use.FadeTo(1, 0.23f);
        claimIcon.Transform.LocalScale = new(0.6f);
        claimIcon.Transform.ScaleTo(1, 0.3f, new() { Ease = Ease.OutBack });
        return claimIcon.FadeTo(1, 0.23f);
    }

    // The booster becomes smaller and moves up.
    Tween MakeRoom()
    {
        // Shared by rays, plate and icon, so that they arrive together. The returned tween is one
        // of these longest ones, which keeps the next step from starting before everything has
        // moved.
        const float Seconds = 0.45f;
        var motion = new TweenOptions { Ease = Ease.InCubic };
        use.FadeTo(0, 0.25f, motion);
        rays.ScaleTo(0.65f, Seconds, motion);
        plate.MoveTo(new(0, 360), Seconds, motion);
        plate.ScaleTo(SmallPlate / LargePlate, Seconds, motion);
        rewardIcon.Transform.MoveTo(new(0, 379), Seconds, motion);
        return rewardIcon.Transform.ScaleTo(SmallIcon / LargeIcon, Seconds, motion);
    }
}
