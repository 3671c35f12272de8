/*
 * Builds the step that asks for birth date and phone number. Each field is handed to the view's
 * Add under the error kind by which KycErrorMapper reports a refusal of it, and is also kept for
 * the properties in the other part of the class. The label for the terms gets its words and links
 * later, when Prepare runs.
 */
namespace Game.Compliance;

public sealed partial class IdentityInputView
{
    BirthDateField date = null!;
    PhoneField phone = null!;
    Label terms = null!;

    public static IdentityInputView Create(SceneObject panel)
    {
        var view = New<IdentityInputView>(panel, KycFlowState.IdentityInput, 1, LocKeys.Kyc.ContinueButton);
        Build.Picture(view.Object, "id-card").At(0, 258, 330, 262, Alignment.UpperCenter);
        Build.Text(view.Object, "", TextStyles.Black(50)).Says(LocKeys.Kyc.ProvideContactDetails).At(0, 540, 904, 60, Alignment.UpperCenter);
        var form = Build.Column(view.Object, 0).Fill(Margin, 641, Margin);
        form.SharesRoom = Axes.Horizontal;
        // These locals are the bare form fields; view.date and view.phone are the wrappers made
        // around them.
        var (date, number) = (Build.FormField(form.Object, LocKeys.Kyc.DateBirth, LocKeys.Kyc.DateFormat), Build.FormField(form.Object, LocKeys.Kyc.PhoneNumber, LocKeys.Kyc.PhonePlaceholder));
        date.IsRequired = number.IsRequired = true;
        view.date = view.Add(KycFieldErrorKind.BirthDate, new BirthDateField(date));
        view.phone = view.Add(KycFieldErrorKind.Phone, new PhoneField(number));
        view.terms = WithLinks(Sentences(view.Object, TextStyles.Reading.In(Palette.Lilac) with { Size = 34 }, 1199, 200, width: 860));
        AddPrivacyNote(view.Object);
        return view;
    }
}
