/*
 * Runs the app's identity check against scripted replies, to see which page the player lands on
 * and what he is told. The constructor scripts an empty state and a reply for each other call; a
 * test then replaces those it is about. Begin goes to the page whose button makes a given call,
 * GoOnFrom makes it, and Now reads the page that stands open afterwards. The helpers that tap or
 * open something end with Run, since replies and page changes take time. One theory needs no
 * window and checks KycStateModel alone.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Compliance;

/// <summary>The identity check with a back end that answers every call as a test wants.</summary>
public sealed class KycFlowTests : AppTest
{
    /// <summary>
    /// Each constant is a method and a path, the key under which a reply is scripted and a sent
    /// call is found again.
    /// </summary>
    const string State = "GET /api/kyc/checkpoints/state",
        Date = "PUT /api/kyc/checkpoints/dob",
        Number = "POST /api/kyc/checkpoints/phone/otp",
        Code = "POST /api/kyc/checkpoints/phone/verify",
        Prefill = "POST /api/kyc/checkpoints/identity/data/enrich",
        Data = "PUT /api/kyc/checkpoints/identity/data/verify",
        Photo = "POST /api/kyc/checkpoints/identity/photo/init";

    readonly List<string> told = [];

    public KycFlowTests()
    {
        Mediator.Subscribe<ShowInfoExternal>(message => told.Add(message.Info));
        // An empty state means that nothing is confirmed yet, so the check begins at the contact
        // page.
        App.BackEnd.Answers(State, new { });
        AnswerWell();
    }

    /// <summary>What a refusal means to the player: where he is then, and what he has been told.</summary>
    public static TheoryData<string, ApplicationErrorType, KycFlowState, string?> Refusals => new()
    {
        { Date, ApplicationErrorType.InvalidDateOfBirth, KycFlowState.IdentityInput, null },
        { Date, ApplicationErrorType.DateOfBirthAlreadyVerified, KycFlowState.OtpVerification, null },
        { Number, ApplicationErrorType.PhoneNumberAlreadyVerified, KycFlowState.PersonalDataInput, null },
        { Number, ApplicationErrorType.PhoneNumberInUse, KycFlowState.IdentityInput, null },
        { Number, ApplicationErrorType.TooManyOtps, KycFlowState.IdentityInput, LocKeys.Kyc.TooManyOtpRequests },
        { Code, ApplicationErrorType.InvalidOtpCode, KycFlowState.OtpVerification, null },
        { Code, ApplicationErrorType.DataDuplicated, KycFlowState.DocumentDuplicated, null },
        { Prefill, ApplicationErrorType.PhoneNumberMismatch, KycFlowState.PersonalDataInput, null },
        { Prefill, ApplicationErrorType.KycInternalError, KycFlowState.PersonalDataInput, LocKeys.Error.BadRequest },
        { Data, ApplicationErrorType.IdentityDataMismatch, KycFlowState.PersonalDataInput, LocKeys.Kyc.PersonalDataMissmatch },
        { Data, ApplicationErrorType.IdentityVerificationInProgress, KycFlowState.PersonalDataInput, LocKeys.Kyc.ErrorIdentityInProgress },
        { Data, ApplicationErrorType.AdditionalVerificationRequired, KycFlowState.PhotoVerificatrion, null },
        { Data, ApplicationErrorType.KycLegalReasons, KycFlowState.DocumentVerificationFailed, null },
        { Data, ApplicationErrorType.IdentityAlreadyVerified, KycFlowState.DocumentSubmitted, null },
        { Photo, ApplicationErrorType.PhotoAlreadyVerified, KycFlowState.DocumentSubmitted, null },
        { Photo, ApplicationErrorType.PreconditionFailed, KycFlowState.DocumentVerificationFailed, null },
        { Photo, ApplicationErrorType.ServiceMisconfiguration, KycFlowState.PhotoVerificatrion, LocKeys.Error.BadRequest },
    };

    public static MatrixTheoryData<string, string> Troubles => new([State, Date, Number, Code, Prefill, Data, Photo], ["silent", "broken", "rubbish"]);

    static KycPanel Panel => Scene.FindFirst<KycPanel>()!;

    /// <summary>
    /// Single throws if two pages are active at once, so read this only when a change of page has
    /// had time to end. A closed panel gives None.
    /// </summary>
    static KycFlowState Now => Panel.IsOpen ? Panel.Object.AllInChildren<ASubKycView>().Single(view => view.Object.IsActiveInScene).State : KycFlowState.None;

    [Theory]
    [MemberData(nameof(Refusals))]
    public void Every_refusal_leads_somewhere(string call, ApplicationErrorType reason, KycFlowState expected, string? text)
    {
        Begin(call);
        App.BackEnd.Refuses(call, reason, details: new { fieldErrors = new[] { new { field = "city", message = "" } } });
        GoOnFrom(call);
        Assert.Equal(expected, Now);
        Assert.Equal(text is null ? [] : [LocalizationService.Get(text)], told);
    }

    [Theory]
    [MemberData(nameof(Troubles))]
    public void No_answer_costs_a_word_and_another_tap(string call, string trouble)
    {
        Begin(call);
        var before = Now;
        if (trouble == "silent")
            App.BackEnd.Hangs(call);
        else if (trouble == "broken")
            App.BackEnd.Fails(call);
        else
            App.BackEnd.Answers(call, "rubbish");
        GoOnFrom(call);
        // Long enough for a silent call to be given up; the closed spinner below shows that nobody
        // waits any more.
        Run(21);
        Assert.False(Scene.FindFirst<LoadingSpinner>()!.IsOpen);
        // The prefill only saves typing: when it fails, the player goes on to the form without a
        // word, whereas the other calls leave him where he was with one message.
        Assert.Equal(call == Prefill ? KycFlowState.PersonalDataInput : before, Now);
        Assert.Equal(call == Prefill ? 0 : 1, told.Count);

        CloseInfo();
        // The state may be the call that was in trouble, and AnswerWell does not script it.
        App.BackEnd.Answers(State, new { });
        AnswerWell();
        GoOnFrom(call);
        Assert.NotEqual(before, Now);
    }

    [Fact]
    public void Whoever_signs_in_next_finds_nothing_of_the_one_before()
    {
        Begin(Prefill);
        var prefill = App.BackEnd.Hangs(Prefill);
        GoOnFrom(Prefill);
        Assert.Equal(KycFlowState.DataCollectingProcess, Now);
        Mediator.Raise(new UserLoggedOut());
        prefill.SetResult(new { firstName = "Ann", address = "1 Main Street" });
        // Leaves the late reply time to act: it must neither open the panel again nor put a name
        // into the next player's fields.
        Run(1);
        Assert.Equal(KycFlowState.None, Now);
        Show();
        Assert.Equal(KycFlowState.IdentityInput, Now);
        Assert.All(Panel.Object.AllInChildren<InputField>(), field => Assert.Empty(field.Text));
    }

    [Fact]
    public void Every_field_stays_above_the_keyboard()
    {
        Show();
        // Three pages are looked at: contact, code and details. Nothing is sent from the last,
        // hence only two steps on.
        for (var step = 0; step < 3; step++)
        {
            foreach (var field in Panel.Object.AllInChildren<InputField>().Where(field => field.IsUsable))
            {
                Input.Keyboard = new(true, Application.ScreenSize.Y * 0.4f);
                field.Focus();
                Run(0.6f);
                // The field's lower edge must lie above the keyboard but below nine tenths of the
                // screen: on a height of 1000 that is between 400 and 900.
                Assert.InRange(field.Transform.ToWorld(new(0, field.Transform.Rect.YMin, 0)).Y, Input.Keyboard.Height, Application.ScreenSize.Y * 0.9f);
            }

            Input.ClearFocus();
            Input.Keyboard = default;
            Run(0.6f);
            if (step < 2)
                GoOn();
        }
    }

    [Fact]
    public void Whoever_has_filled_in_every_field_sees_the_switch_that_is_left()
    {
        Begin(Data);
        var consent = Panel.Details.Object.InChildren<Toggle>()!;
        var digits = Panel.Details.Object.AllInChildren<InputField>()[3];
        digits.Focus();
        TestInput.Type("1234");
        Run(1);
        // Proves that the switch starts out of reach; otherwise the last check would show nothing
        // about the Return key.
        Assert.False(TestInput.Reaches(consent));
        TestInput.Press(Key.Return);
        Run(1);
        Assert.True(TestInput.Reaches(consent));
    }

    [Fact]
    public void It_opens_again_while_it_still_closes()
    {
        Show();
        Panel.Close();
        // Shorter than the closing takes, so the panel is asked to open halfway through.
        Run(0.1f);
        Show();
        Assert.Equal(KycFlowState.IdentityInput, Now);
        Assert.True(TestInput.Reaches(Panel.Object.AllInChildren<InputField>()[1]));
    }

    [Fact]
    public void A_right_code_whose_answer_was_lost_counts()
    {
        Begin(Code);
        App.BackEnd.Refuses(Code, ApplicationErrorType.InvalidOtpCode);
        // The code is refused, yet the state calls the number confirmed: that is how it looks when
        // an earlier try was accepted and its reply got lost.
        App.BackEnd.Answers(State, new { phone_number = new { status = "completed" } });
        GoOnFrom(Code);
        Assert.Equal(KycFlowState.PersonalDataInput, Now);

        // That of another number is wrong all the same.
        GoBack();
        // Going back led to the contact page, so the number is sent once more. The state still
        // says completed, but it said so before this sending and no longer outweighs the refusal.
        GoOn();
        GoOn();
        Assert.Equal(KycFlowState.OtpVerification, Now);
    }

    [Fact]
    public void A_date_that_is_corrected_on_one_page_is_the_date_of_both()
    {
        Begin(Data);
        Panel.Details.BirthDate = new(1991, 3, 4);
        GoBack();
        Assert.Equal(new(1991, 3, 4), Panel.Contact.BirthDate);
        Panel.Contact.BirthDate = new(1992, 5, 6);
        // The steps lead from contact over code to details, and the third tap sends the data. Fill
        // leaves a date that is already set, so 1992-05-06 survives.
        GoOn();
        GoOn();
        GoOn();
        Assert.Contains("1992-05-06", App.BackEnd.Sent.Single(sent => sent.Call == Data).Body);
    }

    [Fact]
    public void The_owner_of_another_phone_replaces_the_first_one_but_nothing_that_was_typed()
    {
        Begin(Data);
        Type(Panel.Details, 5, "Dallas");
        // The new reply has a first name and a city but no last name: "Ann" becomes "Bea", "Lee"
        // is emptied rather than left over, and the typed "Dallas" beats the suggested "Austin".
        App.BackEnd.Answers(Prefill, new { firstName = "Bea", city = "Austin" });
        GoBack();
        GoOn();
        GoOn();
        Assert.Equal(["Bea", "", "Dallas"], new[] { 0, 1, 5 }.Select(field => Panel.Details.Object.AllInChildren<InputField>()[field].Text));
    }

    [Fact]
    public void What_was_refused_can_be_sent_again()
    {
        Begin(Data);
        // Two fields are named, so it is the pair "Ann" and "1234" that counts as refused. A
        // change to either makes the form complete, and putting the old value back makes it
        // incomplete again.
        App.BackEnd.Refuses(Data, ApplicationErrorType.IdentityDataMismatch, details: new { fieldErrors = new[] { new { field = "firstName" }, new { field = "ssnLast4" } } });
        GoOn();
        CloseInfo();
        var (form, name, ssn) = (Panel.Details, Panel.Details.Object.AllInChildren<FormField>()[0], Panel.Details.Object.AllInChildren<FormField>()[3]);
        Assert.False(form.IsComplete);
        name.Input.Text = "Anna";
        Assert.True(form.IsComplete);
        name.Input.Text = "Ann";
        Assert.Equal((false, LocalizationService.Get(LocKeys.Kyc.InvalidFirstName)), (form.IsComplete, name.Refusal));

        // Only one of the two may have been wrong.
        ssn.Input.Text = "4321";
        Assert.True(form.IsComplete);
        ssn.Input.Text = "1234";
        Assert.False(form.IsComplete);

        // A closed panel forgets what was refused, so neither field keeps its message and the form
        // counts as complete.
        Panel.Close();
        Run(1);
        Assert.Equal((true, null, null), (form.IsComplete, name.Refusal, ssn.Refusal));
    }

    /// <summary>
    /// Eleven digits that begin with 1 make a number. One digit fewer gives none, but no complaint
    /// either, so a half-typed number is not scolded; a foreign one is refused in words.
    /// </summary>
    [Theory]
    [InlineData("12125550187", "+12125550187", null)]
    [InlineData("1212555018", null, null)]
    [InlineData("4915123456789", null, LocKeys.Kyc.UsPhoneNumberOnly)]
    public void Only_a_phone_of_the_United_States_will_do(string typed, string? number, string? reason)
    {
        Show();
        Type(Panel.Contact, 1, typed);
        Assert.Equal((number, reason is null ? null : LocalizationService.Get(reason)), (Panel.Contact.PhoneNumber, Panel.Contact.Object.AllInChildren<FormField>()[1].Refusal));
    }

    [Fact]
    public void The_question_whether_to_leave_the_photos_ends_with_their_page()
    {
        Begin(Photo);
        PhoneSettings.Change(phone => phone.Permissions["android.permission.CAMERA"] = RuntimePermission.Status.Granted);
        App.BackEnd.Answers(Photo, new { providerLink = "https://photos.example/1" });
        GoOn();
        TestInput.Tap(Scene.FindFirst<WebViewPanel>()!.Object.AllInChildren<Button>().Single(button => button.Name == "i-close"));
        Run(0.5f);
        Assert.True(Scene.FindFirst<QuestionPanelView>()!.IsOpen);
        // The photos are reported as done while the question is open. Only the scripted state
        // changes here, so the app has to ask for it again within the six seconds, then close the
        // question and turn the page.
        App.BackEnd.Answers(State, new { identity_photo = new { status = "completed" } });
        Run(6);
        Assert.Equal((false, KycFlowState.DocumentSubmitted), (Scene.FindFirst<QuestionPanelView>()!.IsOpen, Now));
    }

    [Theory]
    [InlineData("completed", LocKeys.Kyc.VerificationSuccessfull)]
    [InlineData("pending", LocKeys.Kyc.DocumentSubmittedText)]
    public void At_the_end_the_player_reads_whether_he_has_to_wait(string verdict, string text)
    {
        Begin(Data);
        var done = new { status = "completed" };
        // Scripted before the data is sent, because the final text goes by the state: completed
        // reads as success, pending as submitted.
        App.BackEnd.Answers(State, new { date_of_birth = done, phone_number = done, identity_data = new { status = verdict } });
        GoOnFrom(Data);
        Assert.Contains(Panel.Object.AllInChildren<Label>(), label => label.Object.IsActiveInScene && label.Text == LocalizationService.Get(text));
    }

    [Fact]
    public void Only_a_date_that_was_refused_stays_wrong()
    {
        Show();
        var form = Panel.Contact;
        Fill();
        // Whoever was born on this day turns 18 tomorrow: on 10 June 2030 it is 11 June 2012. One
        // day earlier, used below, is just old enough. The date comes from the real clock.
        var (own, tooYoung) = (form.BirthDate, DateOnly.FromDateTime(DateTime.Now).AddYears(-18).AddDays(1));
        form.BirthDate = tooYoung;
        Assert.False(form.IsComplete);
        form.BirthDate = own;
        Assert.True(form.IsComplete);

        App.BackEnd.Refuses(Date, ApplicationErrorType.InvalidDateOfBirth, "Not this one");
        GoOn();
        Assert.Equal("Not this one", form.Object.InChildren<FormField>()!.Refusal);
        form.BirthDate = tooYoung.AddDays(-1);
        Assert.True(form.IsComplete);
        // The refusal sticks to the date and not to the field: another date clears it, and the
        // refused one brings the message back.
        form.BirthDate = own;
        Assert.Equal((false, "Not this one"), (form.IsComplete, form.Object.InChildren<FormField>()!.Refusal));
    }

    /// <summary>
    /// A checkpoint is written as name, status, reason and provider status. The rows show which
    /// fact wins: data that failed with no_match, in capitals or not, leads to the photos; a
    /// duplicate outranks a pending photo; an expired photo takes nothing from completed data; and
    /// a pending photo counts as handed in once the provider says complete.
    /// </summary>
    [Theory]
    [InlineData("", KycFlowState.IdentityInput, KycVerificationState.NotVerified)]
    [InlineData("date:completed phone:expired data:pending", KycFlowState.IdentityInput, KycVerificationState.NotVerified)]
    [InlineData("date:completed phone:completed data:pending", KycFlowState.DataCollectingProcess, KycVerificationState.NotVerified)]
    [InlineData("date:completed phone:completed data:completed", KycFlowState.DocumentVerificationCompleted, KycVerificationState.IsVerified)]
    [InlineData("date:completed phone:completed data:completed photo:expired", KycFlowState.DocumentVerificationCompleted, KycVerificationState.IsVerified)]
    [InlineData("date:completed phone:completed data:failed:NO_MATCH", KycFlowState.PhotoVerificatrion, KycVerificationState.NotVerified)]
    [InlineData("date:completed phone:completed data:failed:duplicated photo:pending", KycFlowState.DocumentDuplicated, KycVerificationState.KycDataFailed)]
    [InlineData("date:completed phone:completed data:failed", KycFlowState.DocumentVerificationFailed, KycVerificationState.KycDataFailed)]
    [InlineData("date:completed phone:completed data:failed:no_match photo:pending::in_progress", KycFlowState.PhotoVerificatrion, KycVerificationState.NotVerified)]
    [InlineData("date:completed phone:completed data:failed:no_match photo:pending::complete", KycFlowState.DocumentSubmitted, KycVerificationState.InReview)]
    [InlineData("date:completed phone:completed data:failed:no_match photo:completed", KycFlowState.DocumentVerificationCompleted, KycVerificationState.IsVerified)]
    public void The_check_goes_on_where_the_back_end_waits(string checkpoints, KycFlowState step, KycVerificationState verification)
    {
        // Splits at spaces, then at colons: "photo:pending::complete" gives the status pending, an
        // empty reason and the provider status complete. Missing parts become null, and a name
        // without a status has no checkpoint at all.
        var known = checkpoints.Split(' ').Select(one => one.Split(':')).ToDictionary(parts => parts[0], parts => parts.Length < 2 ? null : new KycCheckpoint(
            parts[1], new KycCheckpointDetails(parts.ElementAtOrDefault(2), new KycProviderReference(parts.ElementAtOrDefault(3)))));
        var state = new KycStateModel
        {
            DateOfBirth = known.GetValueOrDefault("date"),
            PhoneNumber = known.GetValueOrDefault("phone"),
            Identity = known.GetValueOrDefault("data"),
            IdentityPhoto = known.GetValueOrDefault("photo"),
        };
        Assert.Equal((step, verification), (state.NextStep, state.Verification));
    }

    void AnswerWell()
    {
        foreach (var call in new[] { Date, Number, Code, Data })
            App.BackEnd.Answers(call, new { status = "ok" });
        App.BackEnd.Answers(Prefill, new { firstName = "Ann", lastName = "Lee", city = "Austin", state = "TX", zip = "73301" });
        // The photo call is refused even in the good case: "already verified" leads to the
        // submitted page without opening a web page.
        App.BackEnd.Refuses(Photo, ApplicationErrorType.PhotoAlreadyVerified);
    }

    static void CloseInfo()
    {
        Scene.FindFirst<InfoPanelView>()!.Close();
        Run(0.6f);
    }

    /// <summary>Up to the step that makes the call.</summary>
    void Begin(string call)
    {
        if (call == State)
            return;
        // The photo page is reached through the state alone: date and number are done and the data
        // failed with no_match. This has to be scripted before Show, which reads it.
        if (call == Photo)
            App.BackEnd.Answers(State, new { date_of_birth = Is("completed"), phone_number = Is("completed"), identity_data = new { status = "failed", details = new { reason = "no_match" } } });
        Show();
        // Date and number are both sent from the contact page, so they need no step. Code and
        // prefill share the next page, since one tap sets off both, and the data lies one page
        // further.
        if (call is Code or Prefill or Data)
            GoOn();
        if (call == Data)
            GoOn();

        static object Is(string status) => new { status };
    }

    void GoOnFrom(string call)
    {
        if (call == State)
            Show();
        else
            GoOn();
    }

    void Show()
    {
        Services.Resolve<IKycService>().Show();
        Run(1);
    }

    static void GoOn()
    {
        Fill();
        // The way on is the last button of the sheet; a new button behind it would be tapped
        // instead.
        TestInput.Tap(Panel.Object.InChildren<FormSheet>()!.Object.AllInChildren<Button>()[^1]);
        Run(2.5f);
    }

    static void GoBack()
    {
        TestInput.Tap(Panel.Object.AllInChildren<Button>().Single(button => button.Name == "i-back"));
        Run(1);
    }

    static void Fill()
    {
        switch (Now)
        {
            case KycFlowState.IdentityInput:
                // Keeps a date that the test has set before.
                Panel.Contact.BirthDate ??= new(1990, 5, 17);
                Type(Panel.Contact, 1, "12125550187");
                break;
            case KycFlowState.OtpVerification:
                Type(Panel.Code, 0, "123456");
                break;
            case KycFlowState.PersonalDataInput:
                Type(Panel.Details, 3, "1234");
                Panel.Details.Object.InChildren<Toggle>()!.IsOn = true;
                break;
        }
    }

    static void Type(ASubKycView view, int field, string text) => view.Object.AllInChildren<InputField>()[field].Text = text;
}
