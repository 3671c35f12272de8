using Engine;
using Game.Theme;

/// <summary>Every control in its states, as in the style guide.</summary>
static class Controls
{
    public static void Build(SceneObject page)
    {
        Game.Theme.Build.Picture(page, "backdrop").Fill();
        var y = 87f;
        Row(page, ref y, "Primary", "PLAY", Tone.Gold);
        Row(page, ref y, "Secondary", "Close", Tone.Blue);
        Row(page, ref y, "Money in or out, claim", "$10.00", Tone.Green);
        Row(page, ref y, "Danger", "Delete", Tone.Red);
    }

    static void Row(SceneObject page, ref float y, string caption, string text, Tone tone)
    {
        Game.Theme.Build.Reading(page, caption, TextStyles.Small.In(Palette.Lilac), TextAlign.Left).At(44, y, 222, 124);
        for (var i = 0; i < 3; i++)
        {
            var button = Game.Theme.Build.Button(page, text, tone).At(296 + i * 272, y, 242, 124);
            if (i == 1) Loop.Post(() => button.PointerDown(new PointerEvent(default)));
            if (i == 2) button.Interactable = false;
        }

        y += 172;
    }
}
