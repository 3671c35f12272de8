/*
 * Builds the form for name, birth date, address and consent as one scrolling column. Each entry is
 * made by a local helper that joins caption, hint, mask or typing rule and the test that decides
 * whether it is right, and is then registered under the kind of error the back end may report for
 * it. The consent row comes last, and the soft edges are laid over the list when all of it stands.
 */
namespace Game.Compliance;

public sealed partial class PersonalDataInputView
{
    const float Top = 246, Foot = 232;

    ScrollView list = null!;
    /// <summary>
    /// Null until Create has set them. OnCreate hooks the consent switch, so it must not run before
    /// the form is built.
    /// </summary>
    KycInputField name = null!, lastName = null!, ssn = null!, address = null!, city = null!, state = null!, zip = null!;
    BirthDateField date = null!;
    DigitMask zipMask = null!;
    Toggle consent = null!;
    Label disclosure = null!;

    public static PersonalDataInputView Create(SceneObject panel)
    {
        var view = New<PersonalDataInputView>(panel, KycFlowState.PersonalDataInput, 3, LocKeys.Kyc.ContinueButton, hasWayBack: true);
        var form = Build.ScrollingColumn(view.Object, new Padding(Margin, 28, Margin, 56), 0);
        view.list = form.InParents<ScrollView>()!.Fill(0, Top, 0, Foot);
        view.list.Object.Add<KeyboardScrollContentFitter>();
        Build.Text(form, "", TextStyles.Black(50)).Says(LocKeys.Kyc.CompleteYoyrDetails).Object.Add<LayoutElement>(title => title.PreferredSize = new(-1, 116));

        // The order of these calls is the order on the page, from top to bottom.
        view.name = Text(KycFieldErrorKind.Name, LocKeys.Kyc.FirstName, LocKeys.Kyc.AsOnId, TextInputRule.PersonName);
        view.lastName = Text(KycFieldErrorKind.LastName, LocKeys.Kyc.LastName, LocKeys.Kyc.AsOnId, TextInputRule.PersonName);
        view.date = view.Add(KycFieldErrorKind.BirthDate, new BirthDateField(Field(LocKeys.Kyc.DateBirth, LocKeys.Kyc.DateFormat)));
        var digits = Field(LocKeys.Kyc.LastSsnDigits, LocKeys.Kyc.SsnPlaceholder);
        _ = new DigitMask(digits.Input, "0000");
        // The mask takes care of the digits, the test only of the length: 3 of them are not
        // enough.
        view.ssn = view.Add(KycFieldErrorKind.Ssn, new KycInputField(digits, text => text.Length == 4));
        view.address = Text(KycFieldErrorKind.Address, LocKeys.Kyc.AddressLine, LocKeys.Kyc.AsOnId, TextInputRule.StreetName, isRequired: false);
        view.city = Text(KycFieldErrorKind.City, LocKeys.Kyc.City, LocKeys.Kyc.CityPlaceholder, TextInputRule.City);
        view.state = Text(KycFieldErrorKind.State, LocKeys.Kyc.State, LocKeys.Kyc.StatePlaceholder, TextInputRule.State, States.Contains);
        var code = Field(LocKeys.Kyc.ZipCode, LocKeys.Kyc.ZipPlaceholder);
        var mask = view.zipMask = new(code.Input, "00000-0000");
        // Counts the digits behind the mask and not the text, which has a hyphen in it: 12345-6789
        // is 10 characters but 9 digits and passes, while 12345-6 has 6 digits and does not.
        view.zip = view.Add(KycFieldErrorKind.Zip, new KycInputField(code, _ => ZipDigits.Contains(mask.Digits.Length)));
        view.AddConsent(form);

        // Has the same offsets as the list, so the fading ends lie exactly on its edges. Change
        // both together.
        view.list.Object.Add<AlphaMaskGroup>(soft => soft.MaskImage = Build.Box(view.Object, Boxes.SoftEnds(head: 30, foot: 90), "Window").Fill(0, Top, 0, Foot));
        return view;

        FormField Field(string caption, string hint, bool isRequired = true)
        {
            var field = Build.FormField(form, caption, hint);
            field.IsRequired = isRequired;
            return field;
        }

        KycInputField Text(KycFieldErrorKind kind, string caption, string hint, TextInputRule rule, Func<string, bool>? isKnown = null, bool isRequired = true)
        {
            var field = Field(caption, hint, isRequired);
            field.Input.TransformToRestrictedText(rule);
            // An empty text is right only where the field is optional, as the address is. A filled
            // one must keep the rule even there, and must be in the list of known values if there
            // is one: "ny" passes as a state, "XX" does not.
            return view.Add(kind, new KycInputField(field, text => text.Length == 0 ? !isRequired : rule.IsValid(text) && (isKnown?.Invoke(text) ?? true)));
        }
    }

    void AddConsent(SceneObject form)
    {
        var row = Build.Row(form, 32);
        (row.Padding, row.SharesRoom) = (new Padding(40, 36, 36, 36), Axes.None);
        row.Object.Add<Image>().Sprite = Boxes.Slot(40);
        disclosure = WithLinks(Build.Reading(row.Object, "", TextStyles.Reading, TextAlign.Left));
        disclosure.HasEvenLines = true;
        // Only the width is fixed; -1 leaves the height to the text, which arrives later with its
        // link.
        disclosure.Object.Add<LayoutElement>(words => words.PreferredSize = new(620, -1));
        consent = Build.Toggle(row.Object);
        consent.Object.Add<LayoutElement>(element => element.PreferredSize = new(168, 92));
    }
}
