namespace Game.Profile;

/// <summary>Says below a locked item how to get it.</summary>
public sealed class CustomizationLockedTooltip : BubbleBoxItem
{
    const float Width = 640, Height = 162;

    public static CustomizationLockedTooltip Create(SceneObject parent) => Build.Box(parent, Boxes.SpeechBubble(), "Tooltip").Object.Add<CustomizationLockedTooltip>(tooltip =>
    {
        tooltip.Sized(Width, Height);
        Build.Reading(tooltip.Object, "", TextStyles.Reading.In(Palette.Ink) with { Size = 40 }, TextAlign.Left).Says(LocKeys.Profile.EditTooltip).Fill(40, 20, 40, 20);
    });

    /// <param name="side">Where the item stands between the left edge and the right one, from 0 to 1; the arrow points from there.</param>
    public void Show(RectTransform anchor, float side)
    {
        Object.Get<Image>()!.Sprite = Boxes.SpeechBubble(side);
        Transform.SetPivot(new(side, 1), keepPlace: false);
        Transform.Position = anchor.ToWorld(new(anchor.Rect.Center.X, anchor.Rect.YMin - Boxes.ArrowHeight - 24, 0));
        OpenBubble();
    }
}
