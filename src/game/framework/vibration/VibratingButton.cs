namespace FenloLib.VibrationLayer;

/// <summary>Lets the phone tick when the button on its object is pressed.</summary>
public sealed class VibratingButton : Component
{
    protected override void OnCreate() => Object.Get<Button>()!.Clicking += VibrationManager.Vibrate;
}
