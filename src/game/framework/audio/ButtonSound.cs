namespace FenloLib.AudioLayer;

/// <summary>Lets the button on its object click audibly.</summary>
public sealed class ButtonSound : Component
{
    protected override void OnCreate() => Object.Get<Button>()!.Clicking += GameAudioManager.PlayButtonClicked;
}
