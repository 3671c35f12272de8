/*
 * Builds the sheet of the support form and hands its controls to the panel's fields. Those fields
 * are null until Create has filled them, and OnReady uses them all. Handlers, the counter's text
 * and the state of the send button come from OnReady and ResetForm.
 */
namespace Game.Profile;

public sealed partial class CustomerSupportPanel
{
    CustomDropdown reason = null!;
    FormField name = null!, email = null!, message = null!;
    Label counter = null!;
    Button send = null!, close = null!;

    public static CustomerSupportPanel Create()
    {
        var panel = New<CustomerSupportPanel>(PopupKind.Sheet);
        var sheet = FormSheet.Create(panel, 1850, LocKeys.Support.Title);
        panel.close = sheet.Close;
        var form = sheet.Form;
        // The options stand in the order of SupportReason.All, because SendAsync uses the selected
        // index on that same list: index 3 is sent as PURCHASE_ISSUE.
        panel.reason = Build.Dropdown(form, LocKeys.Request.ReasonTitle, LocKeys.Support.Select, SupportReason.All.Select(reason => reason.LocKey));
        panel.name = Build.FormField(form, LocKeys.Support.NameTitle, LocKeys.Support.NamePlaceholder);
        panel.name.Input.TransformToRestrictedText(TextInputRule.PersonName);
        panel.email = Build.FormField(form, LocKeys.Support.EmailTitle, LocKeys.Support.EmailPlaceholder);
        panel.email.Input.Content = Engine.ContentType.EmailAddress;
        panel.message = Build.FormField(form, LocKeys.Support.MessageTitle, LocKeys.Support.MessagePlaceholder, 440);
        panel.message.Input.Limit = LongestMessage;
        panel.counter = Build.Text(panel.message.Object, "", TextStyles.Small.In(Palette.Lilac), TextAlign.Right).At(14, 4, 200, 34, Alignment.UpperRight);
        panel.send = sheet.AddWayOn(LocKeys.Support.Submit);
        return panel;
    }
}
