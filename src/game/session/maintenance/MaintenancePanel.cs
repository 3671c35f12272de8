/*
 * Shows the cover on OpenMaintenance and hides it on CloseMaintenance; isShown keeps a repeated
 * event from starting the transition again. A repeated OpenMaintenance still renews the texts, so
 * a changed message or end time appears on the open screen.
 */
namespace Game.Session;

/// <summary>Covers everything while the back end is closed, and goes by itself.</summary>
public sealed partial class MaintenancePanel : GenericPopup
{
    bool isShown;

    public override string BusinessName => "Maintenance";

    protected override void OnReady()
    {
        this.Listen<OpenMaintenance>(OnClosed);
        this.Listen<CloseMaintenance>(OnOpened);
    }

    void OnClosed(OpenMaintenance message)
    {
        SetTexts(message.Model.Message, EndText(message.Model.ExpectedEndAt?.LocalDateTime));
        if (isShown)
            return;
        isShown = true;
        ShowGenericPanel(false, 0.4f).Forget();
    }

    void OnOpened(CloseMaintenance _)
    {
        if (!isShown)
            return;
        isShown = false;
        CloseGenericPanel(false, 0.4f).Forget();
    }

    static string? EndText(DateTime? end)
    {
        if (end is not { } time)
            return null;
        var culture = LocalizationService.Culture;
        // The end is in local time, like DateTime.Today: one later today shows only its time, one
        // on another day its date too.
        return LocalizationService.Get(LocKeys.Maintenance.ExpectedEnd, time.ToString(time.Date == DateTime.Today ? "t" : "g", culture));
    }
}
