namespace FenloLib.VibrationLayer;

/// <summary>One short tick as an answer to the player's hand, if he wants it.</summary>
public static class VibrationManager
{
    const string Preference = "Vibration";

    public static bool IsEnabled => Preferences.GetInt(Preference, 1) == 1;

    public static void EnableVibration() => Switch(true);

    public static void DisableVibration() => Switch(false);

    public static void Vibrate()
    {
        if (IsEnabled)
            Vibrator.Vibrate(durationInSeconds: 0.01f, intensity: 0.5f);
    }

    static void Switch(bool on)
    {
        Preferences.Set(Preference, on ? 1 : 0);
        Preferences.Save();
    }
}
