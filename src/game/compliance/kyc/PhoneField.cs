namespace Game.Compliance;

/// <summary>A phone of the United States. Its digits are grouped while they are typed.</summary>
sealed class PhoneField : KycInputField
{
    const int Length = 11;

    readonly DigitMask mask;

    public PhoneField(FormField form)
        : this(form, new DigitMask(form.Input, "+0 (000) 000-0000", leads: true))
    {
    }

    PhoneField(FormField form, DigitMask mask)
        : base(form, _ => mask.Digits is { Length: Length } and ['1', ..]) => this.mask = mask;

    /// <summary>Null before there is one.</summary>
    public string? Number => IsRight ? "+" + mask.Digits : null;

    protected override string? Objection => mask.Digits is "" or ['1', ..] ? null : LocalizationService.Get(LocKeys.Kyc.UsPhoneNumberOnly);
}
