namespace Game.Match;

public sealed partial class XpProgressBar
{
    SceneObject currentTier = null!;
    Label currentTierText = null!, nextTierText = null!;
    Image currentTierBadge = null!, nextTierBadge = null!;
    ProgressBar fill = null!;

    /// <summary>The bar between its two badges; as wide as it is placed.</summary>
    /// <param name="badge">Width of a badge; the rest follows.</param>
    public static XpProgressBar Create(SceneObject parent, float badge = 96)
    {
        var bar = Build.Group(parent, "Experience").Object.Add<XpProgressBar>().Sized(900, badge);
        bar.fill = Build.ProgressBar(bar.Object, 0, "", isExperience: true, badge * 0.6f).Fill(badge + 22, badge * 0.2f, badge + 22, badge * 0.2f);
        (bar.currentTierBadge, bar.currentTierText) = AddTier("medal-gold", Alignment.MiddleLeft);
        (bar.nextTierBadge, bar.nextTierText) = AddTier("medal-violet", Alignment.MiddleRight);
        bar.currentTier = bar.currentTierBadge.Object;
        return bar;

        // The level stands on the tip of the badge, whose stars stay free.
        (Image Badge, Label Text) AddTier(string medal, Alignment place)
        {
            var picture = Build.Picture(bar.Object, medal).At(0, 0, badge, badge, place);
            return (picture, Build.Text(picture.Object, "", TextStyles.Black(Math.Max(29, badge * 0.3f)).Outlined()).At(0, -badge * 0.2f, badge * 1.2f, badge * 0.4f, Alignment.LowerCenter));
        }
    }
}
