/*
 * Keeps secrets in a SecretStore and hands them out only after a PhoneDialog question that stands
 * for a touch of the sensor. StoreAsync asks first and writes only on success. ReadAsync looks the
 * entry up and checks it before it asks, so a missing or invalidated one costs the player no
 * prompt. Both go through AskAsync, which uses isBusy to refuse a second prompt and records a lock
 * in PhoneSettings after too many misses.
 */
namespace Game.Platform;

/// <summary>The simulated phone's fingerprint sensor, and the secrets behind it. Nothing else reads them.</summary>
public sealed class NativeBiometricStore : IBiometricStore
{
    const int MostTries = 5;

    static readonly TimeSpan LockTime = TimeSpan.FromSeconds(30);

    bool isBusy;

    /// <summary>
    /// The first match wins, so a missing sensor hides the other states. The lock needs no
    /// clearing: once its end has passed, the comparison fails and the sensor is available again.
    /// </summary>
    public BiometricAvailability Availability => PhoneSettings.Load() switch
    {
        { HasFingerprintSensor: false } => BiometricAvailability.Unavailable,
        { EnrolledFingers: <= 0 } => BiometricAvailability.NotEnrolled,
        { SensorLockedUntil: { } end } when end > DateTimeOffset.UtcNow => BiometricAvailability.LockedOut,
        _ => BiometricAvailability.Available,
    };

    public BiometricKind Kind => Availability == BiometricAvailability.Available ? BiometricKind.Generic : BiometricKind.None;

    static SecretStore Secrets => new(Path.Combine(Application.DataFolder, "secure", "sensor"));

    public async Task<BiometricResult> StoreAsync(string key, string value, BiometricPromptTexts texts, CancellationToken token)
    {
        var code = await AskAsync(texts, token);
        // The finger count is stored beside the value because ReadAsync compares it: stored with 1
        // finger and read with 2 gives Invalidated.
        if (code == BiometricResultCode.Success)
            Secrets.Set(key, Json.Write(new Secret(value, PhoneSettings.Load().EnrolledFingers)));
        return new(code);
    }

    public async Task<BiometricResult> ReadAsync(string key, BiometricPromptTexts texts, CancellationToken token)
    {
        if (Secrets.Get(key) is not { } stored || Json.Read<Secret>(stored) is not { } secret)
            return new(BiometricResultCode.NotFound);
        if (secret.EnrolledFingers != PhoneSettings.Load().EnrolledFingers)
            return new(BiometricResultCode.Invalidated);
        var code = await AskAsync(texts, token);
        return new(code, code == BiometricResultCode.Success ? secret.Value : null);
    }

    public void Delete(string key) => Secrets.Set(key, null);

    async Task<BiometricResultCode> AskAsync(BiometricPromptTexts texts, CancellationToken token)
    {
        if (isBusy)
        {
            Debug.LogWarning("[Biometrics] A prompt is already up");
            return BiometricResultCode.Failed;
        }

        if (Availability != BiometricAvailability.Available)
            return BiometricResultCode.Unavailable;
        isBusy = true;
        try
        {
            var reason = texts.Reason;
            for (var tries = 0; tries < MostTries; tries++)
            {
                var choice = await PhoneDialog.AskAsync(texts.Title, reason, [LocalizationService.Get(LocKeys.Device.SensorTouch), LocalizationService.Get(LocKeys.Device.SensorOther), texts.Cancel], token);
                // Only choice 1, another finger, goes round again. 0 succeeds; 2 and null, a
                // closed dialog, count as cancelled.
                if (choice != 1)
                    return choice == 0 ? BiometricResultCode.Success : BiometricResultCode.Cancelled;
                // Built from texts.Reason and not from reason, or each miss would wrap the message
                // of the one before.
                reason = LocalizationService.Get(LocKeys.Device.NotRecognised, texts.Reason);
            }

            PhoneSettings.Change(phone => phone.SensorLockedUntil = DateTimeOffset.UtcNow + LockTime);
            return BiometricResultCode.Failed;
        }
        finally
        {
            isBusy = false;
        }
    }

    sealed record Secret(string Value, int EnrolledFingers);
}
