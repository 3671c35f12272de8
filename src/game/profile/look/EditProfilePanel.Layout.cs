/*
 * Builds the edit page and wires the parts that need each other. What is created later is drawn on
 * top, so the order matters: the mist over the list, the save button over the mist, then the
 * tooltip and the top header.
 */
namespace Game.Profile;

public sealed partial class EditProfilePanel
{
    const float FootHeight = 330;

    EditProfileHeader header = null!;
    Tabs tabs = null!;
    CustomizationPopulator populator = null!;
    Button saveButton = null!;
    EditUsernamePanel usernamePanel = null!;

    /// <param name="usernamePanel">Opens over the page.</param>
    public static EditProfilePanel Create(EditUsernamePanel usernamePanel)
    {
        var panel = New<EditProfilePanel>(PopupKind.Page);
        var screen = panel.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        panel.usernamePanel = usernamePanel;
        panel.header = EditProfileHeader.Create(screen).At(0, 274, Alignment.UpperCenter);
        // Their order must match CustomizationCategory, as the tab's index is cast to it. They end
        // at 1042 + 108 = 1150, where the list begins.
        panel.tabs = Build.Tabs(screen, (null, "", Tone.Grape), (null, "", Tone.Grape)).At(0, 1042, 1008, 108, Alignment.UpperCenter);
        panel.tabs.All[0].Text.Says(LocKeys.Profile.Avatars);
        panel.tabs.All[1].Text.Says(LocKeys.Profile.Borders);
        panel.populator = CustomizationPopulator.Create(screen, 1150, FootHeight - 60);
        var foot = Build.Box(screen, Boxes.Mist(Color.Hex(0x1B0E4D, 0), Color.Hex(0x1B0E4D)), "Foot").At(0, 0, 1080, FootHeight, Alignment.LowerCenter);
        // It covers the lower end of the list, and the items seen through it must still take
        // touches.
        foot.TakesTouches = false;
        panel.saveButton = Build.Button(screen, "", Tone.Gold, ButtonSize.Main).Says(LocKeys.Profile.Save).At(0, 54, 700, 156, Alignment.LowerCenter);
        panel.populator.LockedTooltip = CustomizationLockedTooltip.Create(screen);
        panel.MenuTopHeader = MenuTopHeader.Create(screen, canBeClosed: true);
        return panel;
    }
}
