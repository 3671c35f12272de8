/*
 * Builds the booster's button and redraws it from the state that the class keeps. Create makes the
 * parts without a model; once Setup has brought one, Show derives face, icon, lamps, count and
 * lock together from the model and the four flags. A tap runs UseAsync, and a use that was counted
 * ends in Swell. Nothing here watches the flags or the model, so whoever changes one has to see
 * that Show runs afterwards.
 */
namespace Game.Machines;

public sealed partial class MachineBooster
{
    readonly Image[] lamps = new Image[MaxUsesPerMatch];
    Button button = null!;
    Image face = null!, icon = null!, glow = null!, lockIcon = null!;
    SceneObject content = null!, loader = null!;
    LayoutGroup usage = null!;
    Tag count = null!;

    public static MachineBooster Create()
    {
        var booster = new SceneObject("Booster").Add<MachineBooster>().Sized(176, 156);
        booster.face = booster.Object.Add<Image>();
        booster.button = booster.Object.Add<Button>();
        booster.button.Clicked += () => booster.UseAsync().Forget();
        booster.button.StateShown += (_, _) => booster.Show();
        booster.Object.Add<ButtonSound>();
        booster.content = Build.Group(booster.Object, "Content").Object;
        booster.content.Transform.FillParent();
        booster.glow = Build.Box(booster.content, Boxes.Glow(Palette.Gold), "Glow").At(0, -60, 260, 260, Alignment.UpperCenter);
        (booster.glow.TakesTouches, booster.glow.Color) = (false, Palette.White.WithAlpha(0));
        booster.icon = Build.Picture(booster.content, "extra-grab").At(0, 8, 100, 100, Alignment.UpperCenter);
        booster.usage = Build.Row(booster.content, 12).At(0, 12, 140, 26, Alignment.LowerCenter);
        for (var i = 0; i < MaxUsesPerMatch; i++)
            booster.lamps[i] = Build.Box(booster.usage.Object, MachineBoxes.Lamp(false), "Lamp").Sized(34, 26);
        foreach (var lamp in booster.lamps)
            lamp.Object.Add<LayoutElement>(element => element.PreferredSize = new(34, 26));
        booster.lockIcon = Build.Picture(booster.content, "lock").At(0, 34, 82, 82, Alignment.UpperCenter);
        booster.loader = Build.Spinner(booster.content, 100).At(0, 8, Alignment.UpperCenter).Object;
        booster.count = Build.Badge(booster.content, "", Tone.Green, 54).At(-10, -14, Alignment.UpperRight);
        return booster;
    }

    void Show()
    {
        // A change of the button's state leads here too and does not wait for Setup; without a
        // model there is nothing to draw.
        if (model is null)
            return;
        var isUsable = isEnabled && HasUsesLeft && !isAsking && !isPlaying && !isResting;
        // Dull means out of reach, not busy: while a use is asked for or played the button takes
        // no tap, but its face stays bright.
        var isDull = !isUsable && !isAsking && !isPlaying;
        // Face and content go down by the same 8, so the icon stays on the surface that is
        // pressed.
        var sunk = button.IsPressed ? 8 : 0;
        face.Sprite = MachineBoxes.Booster(isDull, sunk);
        content.Transform.AnchoredPosition = new Vector2(0, -sunk);
        icon.Color = Palette.White.WithAlpha(isAsking ? 0 : isDull ? 0.35f : 1);
        loader.IsActive = isAsking;
        lockIcon.Object.IsActive = model.IsLocked;
        usage.Object.IsActive = count.Object.IsActive = !model.IsLocked;
        count.Text.Text = $"{model.TotalInInventory}";
        // Lamps light from the left: with one use spent, index 0 is lit and index 1 is dark.
        for (var i = 0; i < lamps.Length; i++)
            lamps[i].Sprite = MachineBoxes.Lamp(i < model.TotalUsedInGame);
        button.Interactable = isUsable;
    }

    void Swell(float seconds, Action ended)
    {
        // The glow jumps to full white and fades while the icon shrinks from 1.5 to 1. The end is
        // reported by the icon's tween, and Play relies on it to clear isPlaying.
        glow.Color = Palette.White;
        glow.FadeTo(0, seconds);
        icon.Transform.LocalScale = new(1.5f);
        icon.Transform.ScaleTo(1, seconds, new() { Ease = Ease.OutBack, Ended = ended });
    }
}
