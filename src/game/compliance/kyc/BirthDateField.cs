/*
 * Keeps a date and shows it as text in an input that cannot be typed in. A press on the input or
 * on the calendar button opens the picker, and its answer goes through Date, which updates the
 * text.
 */
namespace Game.Compliance;

/// <summary>The player's birth date, which he picks in the phone's calendar.</summary>
sealed class BirthDateField : KycInputField
{
    const int LegalAge = 18, OldestAge = 120;

    readonly Latest picking = new();

    public BirthDateField(FormField form)
        : base(form, text => text.Length > 0)
    {
        form.Input.Interactable = false;
        var press = Build.Group(form.Input.Object, "Press").Object;
        press.Transform.FillParent();
        press.Add<Image>().Color = Color.Clear;
        press.Add<Button>().Clicked = form.AddButton("i-calendar").Clicked = () => PickAsync(picking.Start()).Forget();
    }

    public DateOnly? Date
    {
        get;
        set
        {
            field = value;
            Form.Input.Text = value?.ToString("d", LocalizationService.Culture) ?? "";
        }
    }

    /// <summary>
    /// A missing date compares as false. On 10 May 2025, a birth on 10 May 2007 is possible and one
    /// on 11 May is not.
    /// </summary>
    public override bool IsPossible => Date <= Today.AddYears(-LegalAge);

    /// <summary>
    /// An empty field is incomplete but gets no message.
    /// </summary>
    protected override string? Objection => Date is null || IsPossible ? null : LocalizationService.Get(LocKeys.Kyc.InvalidBirthDate);

    static DateOnly Today => DateOnly.FromDateTime(DateTime.Now);

    public override void Clear()
    {
        picking.Stop();
        Date = null;
        base.Clear();
    }

    /// <summary>
    /// The range reaches up to today, so a date that is too young can be picked and gets the
    /// objection. A null answer keeps the date there was.
    /// </summary>
    async Task PickAsync(CancellationToken replaced) =>
        Date = await NativeCalendarBridge.PickAsync(Date ?? Today.AddYears(-LegalAge), Today.AddYears(-OldestAge), Today, replaced) ?? Date;
}
