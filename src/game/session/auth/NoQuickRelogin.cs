namespace Game.Session;

/// <summary>For devices that know neither fingers nor faces: the player always gets the sign-in form.</summary>
public sealed class NoQuickRelogin : IQuickReloginService
{
    public bool IsAvailable => false;
    public bool IsEnabled => false;
    public string BiometricName => LocalizationService.Get(LocKeys.Splash.QuickLoginBiometrics);

    public Task<bool> TryReloginAsync(CancellationToken token) => Task.FromResult(false);

    public Task OfferAsync(CancellationToken token) => Task.CompletedTask;

    public Task<QuickReloginEnableResult> EnableAsync(CancellationToken token) => Task.FromResult(QuickReloginEnableResult.BiometricsUnavailable);

    public void Disable()
    {
    }
}
