using Engine;
using FenloLib.AudioLayer;
using FenloLib.NavigationLayer;
using FenloLib.VibrationLayer;
using Game.Content;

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
        dialog.Title = LocalizationService.Get(LocKeys.Settings.Title);
        soundToggle.SetSilently(GameAudioManager.IsSfxEnabled);
        musicToggle.SetSilently(GameAudioManager.IsMusicEnabled);
        vibrationToggle.SetSilently(VibrationManager.IsEnabled);
        ShowGenericPanel(false, Timing).Forget();
    }

    protected override void OnCreate() => Initialise();

    static void Switch(bool isOn, Action on, Action off)
    {
        (isOn ? on : off)();
        GameAudioManager.PlayButtonClicked();
        VibrationManager.Vibrate();
    }
}
