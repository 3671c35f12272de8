namespace Game.Ui;

public static partial class Build
{
    /// <summary>In place of a list without entries: the mascot, and one sentence.</summary>
    public static Label Empty(SceneObject parent, string sentence)
    {
        Picture(parent, "mascot").At(0, -140, 260, 318, Alignment.MiddleCenter);
        return Reading(parent, sentence, TextStyles.RowTitle.In(Palette.Lilac) with { LineHeight = 1.3f }, TextAlign.UpperCenter).At(0, 160, 800, 200, Alignment.MiddleCenter);
    }
}
