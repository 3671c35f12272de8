/// <summary>Every step of the identity check.</summary>
static class Identity
{
    public static void Contact(SceneObject page) => Open(page, panel => panel.Contact, panel =>
    {
        panel.Contact.BirthDate = new(1994, 4, 17);
        // Nine digits, two fewer than NumberRefused types, so the number is caught half written.
        Type(panel.Contact, 1, "151255501");
    });

    public static void TooYoung(SceneObject page) => Open(page, panel => panel.Contact, panel => panel.Contact.BirthDate = new(2012, 9, 2));

    public static void ForeignNumber(SceneObject page) => Open(page, panel => panel.Contact, panel => Type(panel.Contact, 1, "4915123456789"));

    public static void NumberRefused(SceneObject page) => Open(page, panel => panel.Contact, panel =>
    {
        panel.Contact.BirthDate = new(1994, 4, 17);
        Type(panel.Contact, 1, "15125550142");
        // The dictionary names only the fields that are refused, each with its message. It comes
        // after the typing, so the refusal meets a number that is already in the field.
        panel.Contact.Refuse(new Dictionary<KycFieldErrorKind, string> { [KycFieldErrorKind.Phone] = LocalizationService.Get(LocKeys.Kyc.UsedPhoneNumber) });
    });

    /// <summary>
    /// Three of the six digits that CodeTyped enters. The number is handed to Open, which passes it
    /// on before the step is shown.
    /// </summary>
    public static void Code(SceneObject page) => Open(page, panel => panel.Code, panel => Type(panel.Code, 0, "407"), number: "+1 (512) 555-0142");

    /// <summary>
    /// The refusal comes 0.6 + 0.8 + 1.2 = 2.6 seconds after the page is built, which leaves 0.4
    /// until the 180 frames are over at 60 a second.
    /// </summary>
    public static void CodeWrong(SceneObject page) => Open(page, panel => panel.Code, panel =>
        Tween.After(1.2f, () => panel.Code.Refuse(new Dictionary<KycFieldErrorKind, string> { [KycFieldErrorKind.Otp] = "" })), number: "+1 (512) 555-0142");

    public static void CodeTyped(SceneObject page) => Open(page, panel => panel.Code, panel => Type(panel.Code, 0, "407916"));

    public static void Details(SceneObject page) => Open(page, panel => panel.Details, Prefill);

    public static void DetailsRefused(SceneObject page) => Open(page, panel => panel.Details, panel =>
    {
        // Prefill leaves out field 3, so the four digits are typed after it here and in
        // DetailsComplete.
        Prefill(panel);
        Type(panel.Details, 3, "4071");
        panel.Details.Refuse(new Dictionary<KycFieldErrorKind, string>
        {
            [KycFieldErrorKind.Ssn] = LocalizationService.Get(LocKeys.Kyc.InvalidLastSsnDigits),
            [KycFieldErrorKind.City] = LocalizationService.Get(LocKeys.Kyc.InvalidCity),
        });
    });

    public static void DetailsComplete(SceneObject page) => Open(page, panel => panel.Details, panel =>
    {
        Prefill(panel);
        Type(panel.Details, 3, "4071");
        // The toggle and the scroll view are found by type alone, so another one of either kind in
        // this step could be taken for them.
        panel.Details.Object.InChildren<Toggle>()!.IsOn = true;
        panel.Details.Object.InChildren<ScrollView>()!.Position = Vector2.Zero;
    });

    public static void Photo(SceneObject page) => Open(page, panel => panel.Photo);

    public static void Sending(SceneObject page) => Open(page, panel => panel.Sending);

    public static void Submitted(SceneObject page) => Open(page, panel => panel.Submitted);

    public static void Verified(SceneObject page) => Open(page, panel => panel.Verified);

    public static void Failed(SceneObject page) => Open(page, panel => panel.Failed);

    public static void Duplicated(SceneObject page) => Open(page, panel => panel.Duplicated);

    /// <summary>
    /// Opens the picker directly over the contact step, not through its date field. The task is
    /// forgotten, so a chosen day is not handed to the panel.
    /// </summary>
    public static void Calendar(SceneObject page) => Open(page, panel => panel.Contact, panel =>
        NativeCalendarBridge.PickAsync(new(1994, 4, 17), new(1906, 1, 1), new(2026, 1, 1), CancellationToken.None).Forget());

    static void Prefill(KycPanel panel)
    {
        panel.Details.BirthDate = new(1994, 4, 17);
        panel.Details.Suggest(new("Robin", "Castellano", null, "2100 Congress Ave #14", "Austin", "TX", "73301"));
    }

    static void Type(ASubKycView view, int field, string text)
    {
        // Counts the input fields of the step from zero, in the order in which they are found. A
        // field added in front of another shifts the numbers that the states pass, and a number
        // past the end throws.
        var input = view.Object.AllInChildren<InputField>()[field];
        input.Focus();
        input.Typed(text);
    }

    /// <summary>
    /// The step is a function because the panel does not exist yet when a state calls this: it is
    /// looked up 0.6 seconds later, once the app has opened its menu.
    /// </summary>
    static void Open(SceneObject page, Func<KycPanel, ASubKycView> step, Action<KycPanel>? then = null, string? number = null)
    {
        page.Add<SampleApp>();
        Loop.Post(() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel))));
        Tween.After(0.6f, () =>
        {
            var panel = Scene.FindFirst<KycPanel>()!;
            // Comes before ShowAsync, so the code step already has its number when it appears.
            if (number is not null)
                panel.Code.CodeWasSent(number);
            panel.ShowAsync(step(panel), CancellationToken.None).Forget();
            // Showing the step is not awaited. The state's own action relies on 0.8 seconds being
            // enough for it to stand.
            Tween.After(0.8f, () => then?.Invoke(panel));
        });
    }
}
