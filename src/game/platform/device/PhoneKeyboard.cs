namespace Game.Platform;

/// <summary>Where a phone's keyboard would be: a plain strip over the lower part of the window while a field is typed in. A tap on it puts it away.</summary>
public sealed class PhoneKeyboard : Component
{
    const float ShareOfScreen = 0.4f;
    const int BelowDialogs = 999;

    IKeys? typedIn;
    SceneObject? strip;

    protected override void OnFrame()
    {
        if (Input.Focused == typedIn)
            return;
        typedIn = Input.Focused;
        Show(typedIn is not null && PhoneSettings.Load().HasOnScreenKeyboard);
    }

    void Show(bool isVisible)
    {
        if (isVisible == strip is not null)
            return;
        Input.Keyboard = isVisible ? new(true, Application.ScreenSize.Y * ShareOfScreen) : default;
        if (!isVisible)
        {
            strip!.Destroy();
            strip = null;
            return;
        }

        strip = PhoneLook.Layer("Keyboard", BelowDialogs);
        var plate = new SceneObject("Plate", strip).Add<Image>(image => image.Color = PhoneLook.Card).Transform;
        (plate.AnchorMin, plate.AnchorMax, plate.OffsetMin, plate.OffsetMax) = (Vector2.Zero, new(1, ShareOfScreen), Vector2.Zero, Vector2.Zero);
        var words = new SceneObject("Text", plate.Object);
        words.Transform.FillParent();
        words.Add<Label>(label => (label.Text, label.Style, label.Align) = (LocalizationService.Get(LocKeys.Device.Keyboard), PhoneLook.Plain, TextAlign.Center));
        Scene.Active.Add(strip);
    }
}
