namespace Game.Session;

/// <summary>Asks the player to update: politely, or with no way past it.</summary>
public sealed partial class UpdateEnforcerPanel : GenericPopup
{
    VersionResult? versionResult;

    /// <summary>The player will update another time.</summary>
    public event Action? Dismissed;

    public override string BusinessName => "UpdateRequired";

    public void Show(VersionResult result)
    {
        versionResult = result;
        var isRequired = result.State == VersionState.HardUpdate;
        dialog.Title = LocalizationService.Get(isRequired ? LocKeys.Update.Game : LocKeys.Update.Available);
        dialog.Message = LocalizationService.Get(isRequired ? LocKeys.Update.RequiredMessage : LocKeys.Update.AvailableMessage);
        ShowLater(!isRequired);
        ShowGenericPanel(false, 0.4f).Forget();
    }

    public void Hide() => CloseGenericPanel(false, 0.4f).Forget();

    // The dialog stays: there may be nothing newer in the store yet.
    void OpenStore() => DeviceApps.OpenInNativeStore(
        AppDeclinationManager.AppDeclination.BundleId, AppDeclinationManager.IOS.AppleID, versionResult?.StoreUrl);
}
