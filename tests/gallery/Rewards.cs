/// <summary>A reward as each kind of screen shows it.</summary>
static class Rewards
{
    public static void Build(SceneObject page)
    {
        Game.Ui.Build.Backdrop(page);
        foreach (var (i, variant) in Enum.GetValues<RewardVariant>().Index())
        {
            // Two columns 520 apart and rows 380 apart: the fourth variant, i = 3, lands at (580,
            // 460).
            var (x, y) = (60 + i % 2 * 520, 80 + i / 2 * 380);
            Game.Ui.Build.Text(page, $"{variant}", TextStyles.Label).At(x, y);
            var reward = RewardObject.Create(variant);
            reward.Transform.SetParent(page.Transform, keepPlace: false);
            reward.At(x, y + 60);
            // Variants 1, 4, 7 and so on show 120 experience, which has no code; the rest show
            // 25000 gems.
            reward.Setup(i % 3 == 1 ? new("", 120, Game.Ui.Build.Art("xp"), isExperience: true) : new("GEMS", 25000, Game.Ui.Build.Art("gem")));
        }
    }
}
