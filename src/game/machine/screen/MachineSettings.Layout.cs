/*
 * Builds the settings dialog that lives inside the match screen: three toggle rows, a button to
 * leave and one to close. Toggles are built without a state; OnShow sets them silently from the
 * audio and vibration managers at each opening. A change by the player goes through Switch, which
 * runs one of the two actions its row was given.
 */
namespace Game.Machines;

public sealed partial class MachineSettings
{
    Toggle soundToggle = null!, musicToggle = null!, vibrationToggle = null!;

    public static MachineSettings Create(SceneObject parent)
    {
        // Without the blur of other dialogs: the video goes on behind it.
        var popup = New<MachineSettings>(PopupKind.Cover);
        popup.ChangeInDirection(PopupAnimations.Scale);
        popup.ChangeOutDirection(PopupAnimations.Scale);
        popup.playSound = true;
        popup.BackgroundCanvasGroup.Object.Get<Image>()!.Color = Palette.Ink.WithAlpha(0.5f);
        var dialog = DialogPanel.Create(popup);
        dialog.TitleKey = LocKeys.Settings.Title;
        popup.soundToggle = AddRow("i-sound", LocKeys.Shared.Sound, GameAudioManager.EnableSfx, GameAudioManager.DisableSfx);
        popup.musicToggle = AddRow("i-music", LocKeys.Machine.Music, GameAudioManager.EnableMusic, GameAudioManager.DisableMusic);
        popup.vibrationToggle = AddRow("i-vibration", LocKeys.Machine.Haptic, VibrationManager.EnableVibration, VibrationManager.DisableVibration);
        var foot = Build.Group(dialog.Object, "Foot").Object;
        foot.Add<LayoutElement>(element => element.PreferredSize = new(0, 110));
        var leave = Build.Button(foot, LocalizationService.Get(LocKeys.Machine.LeaveGame), Tone.Red, ButtonSize.Medium).Says(LocKeys.Machine.LeaveGame).At(0, 0, Alignment.MiddleCenter);
        // OnLeave is read at the click, not here: the button is built once, while the controller
        // sets a new handler for each visit.
        leave.Clicked += () => popup.OnLeave?.Invoke();
        dialog.AddClose().Clicked += () => popup.CloseGenericPanel(false, Timing).Forget();
        popup.Transform.SetParent(parent.Transform, keepPlace: false);
        popup.Transform.FillParent();
        return popup;

        // Adds one line to the dialog and returns its toggle. The text starts at 134 to clear the
        // picture, which ends at 30 + 76 = 106.
        Toggle AddRow(string art, string text, Action on, Action off)
        {
            var row = Build.Box(dialog.Object, Boxes.ListRow(), text).Sized(852, 130).Object;
            row.Add<LayoutElement>(element => element.PreferredSize = new(852, 130));
            Build.Picture(row, art).At(30, 0, 76, 76, Alignment.MiddleLeft);
            Build.Text(row, "", TextStyles.RowTitle, TextAlign.Left).Says(text).Fill(134, 0, 230);
            var toggle = Build.Toggle(row).At(30, 0, Alignment.MiddleRight);
            toggle.Changed += isOn => Switch(isOn, on, off);
            return toggle;
        }
    }
}
