namespace Game.Machines;

/// <summary>Sound, music, vibration, and the way out of a match. Lives in the screen that opens it.</summary>
public sealed partial class MachineSettings : GenericPopup
{
    const float Timing = 0.4f;

    public override string BusinessName => "MachineSettings";

    /// <summary>The player wants to leave; whoever hears it asks him again.</summary>
    public Action? OnLeave { get; set; }

    public void OnShow()
    {
        soundToggle.SetSilently(GameAudioManager.IsSfxEnabled);
        musicToggle.SetSilently(GameAudioManager.IsMusicEnabled);
        vibrationToggle.SetSilently(VibrationManager.IsEnabled);
        ShowGenericPanel(false, Timing).Forget();
    }

    static void Switch(bool isOn, Action on, Action off)
    {
        (isOn ? on : off)();
        GameAudioManager.PlayButtonClicked();
        VibrationManager.Vibrate();
    }
}
