/*
 * Runs the form for personal data. The base class keeps the fields and their errors, and this
 * class adds the consent switch, the scrolling and the message shown on refusal. Prepare fetches
 * the link for the disclosure text, Suggest fills in known values, and Data gathers what was
 * typed.
 */
namespace Game.Compliance;

/// <summary>Asks for name and address as they stand on the player's papers.</summary>
public sealed partial class PersonalDataInputView : ASubKycView
{
    static readonly int[] ZipDigits = [5, 9];

    /// <summary>
    /// Case does not matter here, so a state typed in small letters is found too.
    /// </summary>
    static readonly HashSet<string> States = new(StringComparer.OrdinalIgnoreCase)
    {
        "AL", "AK", "AZ", "AR", "CA", "CO", "CT", "DE", "FL", "GA", "HI", "ID", "IL", "IN", "IA", "KS", "KY", "LA", "ME", "MD", "MA", "MI", "MN", "MS", "MO",
        "MT", "NE", "NV", "NH", "NJ", "NM", "NY", "NC", "ND", "OH", "OK", "OR", "PA", "RI", "SC", "SD", "TN", "TX", "UT", "VT", "VA", "WA", "WV", "WI", "WY",
    };

    [Inject] readonly IGameLinksModel links = null!;

    bool hasChanged;

    public DateOnly? BirthDate { get => date.Date; set => date.Date = value; }

    /// <summary>
    /// The zip goes out as bare digits, without the hyphen that the player sees.
    /// </summary>
    public PersonalData Data => new(name.Text, lastName.Text, ssn.Text, address.Text, city.Text, state.Text, zipMask.Digits);

    public override bool IsComplete => base.IsComplete && consent.IsOn;

    /// <summary>Fills in what is known already.</summary>
    public void Suggest(PersonalData known)
    {
        name.Suggest(known.FirstName);
        lastName.Suggest(known.LastName);
        address.Suggest(known.Address);
        city.Suggest(known.City);
        state.Suggest(known.State);
        zip.Suggest(known.Zip);
    }

    public override void Prepare() => ShowLinkAsync().Forget();

    public override void Clear()
    {
        base.Clear();
        consent.IsOn = false;
        // Vertical position 1 is the top of the list and 0 its end.
        list.Position = Vector2.UnitY;
    }

    public override bool Refuse(IReadOnlyDictionary<KycFieldErrorKind, string> reasons)
    {
        // State and zip are emptied together, so the player has to enter the pair anew.
        if (reasons.ContainsKey(KycFieldErrorKind.Zip))
        {
            state.Clear();
            zip.Clear();
        }

        var whole = reasons.GetValueOrDefault(KycFieldErrorKind.SomeInputData);
        // The base comes first, so that single fields are marked even when there is also a message
        // about the whole. Only when neither applies is the refusal left to others.
        if (!base.Refuse(reasons) && whole is null)
            return false;
        if (fields.FirstOrDefault(one => reasons.ContainsKey(one.Key)).Value is { } first)
            ScrollTo(first.Form.Transform);
        Mediator.Raise(new ShowInfoExternal(
            whole ?? LocalizationService.Get(LocKeys.Kyc.PersonalDataMissmatch), LocalizationService.Get(LocKeys.Kyc.VerificationFailed), LocalizationService.Get(LocKeys.Kyc.TryAgain)));
        return true;
    }

    protected override void OnCreate()
    {
        consent.Changed += _ => RaiseChanged();
        Changed += () => hasChanged = true;
    }

    // When every field is filled in, the way on still waits for a switch below the edge. While the player types, or holds the list, nothing moves under his fingers.
    protected override void OnFrame()
    {
        // The mark stays set while the player is busy, so the scrolling is put off and not lost.
        if (!hasChanged || Input.IsDown || Input.Focused is not null)
            return;
        hasChanged = false;
        if (base.IsComplete && !consent.IsOn)
            list.Reveal(consent.Transform);
    }

    void ScrollTo(RectTransform field)
    {
        // Heights are negative below the top of the content: a field at -300 whose upper edge is
        // 50 above its pivot lies 250 from the top. With 1000 hidden that gives 1 - 0.25 = 0.75,
        // and the clamp keeps fields near the end from scrolling past it.
        var (above, hidden) = (-field.LocalPosition.Y - field.Rect.YMax, list.Content.Rect.Height - list.Viewport.Rect.Height);
        list.Position = new(0, 1 - Math.Clamp(above / hidden, 0, 1));
    }

    async Task ShowLinkAsync() => disclosure.Says(LocKeys.Kyc.ApplicableDisclosureTextFormat, $"<link={await links.GetAsync(LinkType.DisclosureForm)}><u>", "</u></link>");
}
