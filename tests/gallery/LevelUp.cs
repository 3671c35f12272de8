/// <summary>A new level.</summary>
static class LevelUp
{
    /// <summary>
    /// The same content as TwoLevels, raised 1.8 seconds later, so a picture at 3 seconds catches
    /// it after 1.1 instead of 2.9.
    /// </summary>
    public static void Counting(SceneObject page) => Show(page, Progression((3, 80), (5, 120, 500)), 1.9f);

    public static void TwoLevels(SceneObject page) => Show(page, Progression((3, 80), (5, 120, 500)), 0.1f);

    public static void TopLevel(SceneObject page) => Show(page, Progression((29, 80), (30, 0, 0)), 0.1f);

    /// <summary>
    /// Three levels share a medal, by whole division: 5 gives 7 / 3 = 2, and 30 gives 32 / 3 = 10.
    /// </summary>
    public static LevelProgressionModel Progression((int Level, int Xp) before, (int Level, int Xp, int Next) after) => new(new(
        new(before.Level, before.Xp, 1000, "medal-1"),
        new(after.Level, after.Xp, after.Next, $"medal-{(after.Level + 2) / 3}"),
        [new(after.Level, after.Next, null)]));

    static void Show(SceneObject page, LevelProgressionModel progression, float delay)
    {
        Results.Nothing(page);
        Tween.After(delay, () => Mediator.Raise(new OpenLevelUpScreen(progression, null, PushMode.InFront)));
    }
}
