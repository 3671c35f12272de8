/*
 * Builds the nickname dialog and shows the verdict on the typed name. Create lays out the preview,
 * the notice, the field and the button and fills the panel's fields with them. SetError then sets
 * the field's look, the button, the notice and the panel's height together, all from the message:
 * an empty one means that the name is right.
 */
namespace Game.Profile;

public sealed partial class EditUsernamePanel
{
    const float Width = 940, Height = 640, ReasonTop = 306;

    Image panel = null!;
    LookPreview look = null!;
    InputFieldUsername username = null!;
    Image reason = null!;
    Label reasonText = null!;
    Button confirm = null!;

    public static EditUsernamePanel Create()
    {
        var popup = New<EditUsernamePanel>(PopupKind.Dialog);
        // In the upper half: an on-screen keyboard takes the lower one.
        popup.panel = Build.Box(popup.PanelCanvasGroup.Object, Boxes.Panel(72), "Nickname").At(0, 420, Width, Height, Alignment.UpperCenter);
        var place = popup.panel.Object;
        popup.look = LookPreview.Create(place, 320).At(0, -200, Alignment.UpperCenter);
        popup.reason = Build.Box(place, Boxes.Notice(), "Reason").At(0, ReasonTop, 776, 100, Alignment.UpperCenter);
        Build.Picture(popup.reason.Object, "i-info").At(30, 12, 48, 48, Alignment.MiddleLeft);
        popup.reasonText = Build.Reading(popup.reason.Object, "", TextStyles.Label with { LineHeight = 1.26f }).Fill(94, 42, 30, 12);
        var field = Build.Field(place, "").At(0, 190, 828, 140, Alignment.UpperCenter);
        (field.TextLabel.Style, field.TextLabel.Align) = (field.TextLabel.Style with { Size = 60 }, TextAlign.Center);
        popup.username = field.Object.Add<InputFieldUsername>(input => input.MainInputField = field);
        popup.confirm = Build.Button(place, "", Tone.Gold, ButtonSize.Main).Says(LocKeys.Shared.Ok).At(0, 58, 560, 148, Alignment.LowerCenter);
        Build.IconButton(place, "i-close", Tone.Red).At(-26, -30, Alignment.UpperRight).Clicked += popup.Close;
        return popup;
    }

    // The panel grows by what the reason needs.
    void SetError(string message)
    {
        var isWrong = message.Length > 0;
        username.Object.Get<FieldLook>()!.IsWrong = isWrong;
        confirm.Interactable = !isWrong;
        reason.Object.IsActive = isWrong;
        reasonText.Text = message;
        // Measured after the text is set and at the label's own width, so that wrapped lines
        // count. The 54 is what Fill keeps free above and below the text, 42 and 12.
        var room = isWrong ? reasonText.PreferredSize(reasonText.Transform.Rect.Width).Y + 54 : 0;
        reason.At(0, ReasonTop, 776, room, Alignment.UpperCenter);
        // A text 60 high gives a room of 114 and a panel of 640 + 60 = 700. Without an error room
        // is 0, and Max keeps the height at 640 where it would fall to 586.
        panel.At(0, 420, Width, Height + Math.Max(0, room - 54), Alignment.UpperCenter);
    }
}
