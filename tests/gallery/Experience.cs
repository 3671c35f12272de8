/// <summary>The experience bar in the places that show it.</summary>
static class Experience
{
    public static void Build(SceneObject page)
    {
        Game.Ui.Build.Backdrop(page);
        // Nothing gained yet, so the bar is empty.
        Bar(300, 96).SetXp((4, 5), 0, 400);
        Bar(500, 96).SetXp((12, 13), 780, 1000);
        // The longest texts: a level of three digits and a goal of seven.
        Bar(700, 116).SetXp((99, 100), 123456, 1000000);
        // No next level and a goal of zero, so there is no share to work out by division.
        Bar(900, 76).SetXp((30, 0), 0, 0);

        XpProgressBar Bar(float top, float badge) => XpProgressBar.Create(page, badge).At(60, top, 960, badge);
    }
}
