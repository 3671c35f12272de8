/*
 * Runs the identity check as a loop over KycFlowState. RunAsync asks the back end for the next
 * step, and each step's method shows its view, sends what was filled in and answers the step that
 * follows, until None ends the loop and closes the panel. SendAsync is the common way to send, and
 * it turns refusals into a verdict or into the same step again. One run goes on at a time, and
 * closing the panel or logging out cancels it through its token. The forms outlive a run and are
 * emptied at logout.
 */
namespace Game.Compliance;

/// <summary>Leads the player through the check, from the step that the back end waits for. What he types stays in the forms.</summary>
public sealed class KycService : IKycService
{
    /// <summary>A page that comes and goes faster than one can read is only a flicker.</summary>
    const double MomentToRead = 0.6;

    /// <summary>
    /// Seconds that ShortWait is given for calls whose answer the check can do without.
    /// </summary>
    const double StatePatience = 10, PrefillPatience = 10, VerdictPatience = 5;

    readonly KycPanel panel;
    readonly IKycResource resource;
    readonly KycPhotoCheck photos;
    readonly PlayerCall call = new();
    readonly Latest run = new();

    // From then on the back end's state says nothing about another number.
    bool hasPhone;

    public KycService(KycPanel panel, IKycResource resource, KycPhotoCheck photos, CancellationToken ended = default)
    {
        (this.panel, this.resource, this.photos) = (panel, resource, photos);
        // Closing the panel is how the player leaves, so it must end the run as well; otherwise
        // the loop would go on behind a closed panel.
        panel.OnBeforeClose += run.Stop;
        Mediator.Subscribe<UserLoggedOut>(_ =>
        {
            // The run is stopped first, so that no step goes on with the forms while they are
            // emptied. Clearing keeps one player's personal data from the next who logs in.
            run.Stop();
            panel.Close();
            panel.Clear();
        }, ended);
    }

    public event Action? OnComplete;

    public void Show()
    {
        // A second call while a run is going on does nothing.
        if (!run.IsRunning)
            RunAsync(run.Start()).Forget();
    }

    public async Task<KycVerificationState?> GetKycState(CancellationToken token) =>
        await ShortWait.For(resource.GetKycState, token, StatePatience) is { Success: true, Data: { } state } ? state.Verification : null;

    async Task RunAsync(CancellationToken over)
    {
        try
        {
            var answer = await call.Ask(resource.GetKycState, over);
            // Remembers whether a phone was confirmed before this run, which AskCodeAsync needs to
            // judge a lost answer.
            hasPhone = IsPhoneConfirmed(answer);
            var step = answer.Success ? answer.Data!.NextStep : KycFlowState.None;
            while (step != KycFlowState.None)
            {
                // The last arm takes the states without a page of their own here, such as
                // DocumentSubmitted and DocumentVerificationCompleted.
                step = step switch
                {
                    KycFlowState.IdentityInput => await AskContactAsync(over),
                    KycFlowState.OtpVerification => await AskCodeAsync(over),
                    KycFlowState.DataCollectingProcess => await CollectAsync(over),
                    KycFlowState.PersonalDataInput => await AskDetailsAsync(over),
                    KycFlowState.PhotoVerificatrion => await AskPhotosAsync(over),
                    KycFlowState.DocumentVerificationFailed => await TellAsync(panel.Failed, over),
                    KycFlowState.DocumentDuplicated => await TellAsync(panel.Duplicated, over),
                    _ => await CompleteAsync(step, over),
                };
            }
        }
        finally
        {
            // Else somebody has ended it, and may have started the next one.
            if (!over.IsCancellationRequested)
            {
                // The run has to be marked as ended, or Show would take it for running and not
                // open the check again.
                run.Stop();
                panel.Close();
            }
        }
    }

    async Task<KycFlowState> AskContactAsync(CancellationToken over)
    {
        var form = panel.Contact;
        await panel.AskAsync(form, over);
        // Both forms ask for the birth date. It is copied here, and back in AskDetailsAsync, so
        // that they agree when the player moves between them.
        panel.Details.BirthDate = form.BirthDate;
        // The date has to be accepted before a code is sent. A player who comes back with a date
        // already verified still gets OtpVerification as answer, and so reaches SendCodeAsync.
        var then = await SendAsync(form, KycFlowState.OtpVerification, limit => resource.PutDob(form.BirthDate!.Value, limit), over);
        return then == KycFlowState.OtpVerification ? await SendCodeAsync(form, over) : then;
    }

    async Task<KycFlowState> AskCodeAsync(CancellationToken over)
    {
        switch (await panel.AskAsync(panel.Code, over))
        {
            case KycRequest.Back:
                return KycFlowState.IdentityInput;
            case KycRequest.NewCode:
                return await SendCodeAsync(panel.Code, over);
        }

        return await SendAsync(panel.Code, KycFlowState.DataCollectingProcess, async limit =>
        {
            var answer = await resource.PostOtpCode(panel.Contact.PhoneNumber!, panel.Code.Code, limit);
            // A code counts once. If it was right and only the answer was lost, it is wrong from then on.
            var isWrong = KycErrorMapper.FieldErrorsOf(answer).ContainsKey(KycFieldErrorKind.Otp);
            // When the code is called wrong though the phone has become confirmed during this run,
            // the first try must have worked, and a success is answered in its place. With
            // hasPhone already set, a confirmed state could mean an earlier number, so the refusal
            // stands.
            return isWrong && !hasPhone && IsPhoneConfirmed(await resource.GetKycState(limit)) ? new(new StatusModel(true)) : answer;
        }, over);
    }

    async Task<KycFlowState> CollectAsync(CancellationToken over)
    {
        // The phone counts as confirmed once this step is reached.
        hasPhone = true;
        // There is no number when the run began at this step and the form was never filled in; the
        // player then types his details himself.
        if (panel.Contact.PhoneNumber is not { } number)
            return KycFlowState.PersonalDataInput;
        await panel.ShowAsync(panel.Collecting, over);
        await Wait.RealSeconds(MomentToRead, over);
        var known = await ShortWait.For(limit => resource.EnrichIdentityData(number, limit), over, PrefillPatience);
        // An ended run must not fill the form or raise a message.
        over.ThrowIfCancellationRequested();
        // The lookup only saves typing, so failure does not stop the check. The player is told of
        // a refusal unless it concerns the phone; other failures pass silently.
        if (known.Success)
            panel.Details.Suggest(known.Data!);
        else if (known.IsRefusal && !KycErrorMapper.FieldErrorsOf(known).ContainsKey(KycFieldErrorKind.Phone))
            Mediator.Raise(new ShowInfoExternal(known.ErrorMessage!));
        return KycFlowState.PersonalDataInput;
    }

    async Task<KycFlowState> AskDetailsAsync(CancellationToken over)
    {
        var form = panel.Details;
        var request = await panel.AskAsync(form, over);
        panel.Contact.BirthDate = form.BirthDate;
        if (request == KycRequest.Back)
            return KycFlowState.IdentityInput;
        await panel.ShowAsync(panel.Sending, over);
        await Wait.RealSeconds(MomentToRead, over);
        // The Sending page already shows that something is going on, so no spinner is needed. A
        // refusal answers the form's own state, and the loop brings the form back with the
        // reasons.
        return await SendAsync(form, KycFlowState.DocumentSubmitted, limit => resource.PostPersonalData(form.Data, form.BirthDate!.Value, limit), over, withSpinner: false);
    }

    async Task<KycFlowState> AskPhotosAsync(CancellationToken over)
    {
        await panel.AskAsync(panel.Photo, over);
        // Set from inside the call below, because SendAsync answers a step and not the data.
        string? page = null;
        var then = await SendAsync(panel.Photo, KycFlowState.DocumentSubmitted, async limit =>
        {
            var answer = await resource.InitIdentityPhoto(limit);
            page = answer.Data;
            return answer;
        }, over);
        // Without a page the step from SendAsync counts: for instance, PhotoAlreadyVerified gives
        // DocumentSubmitted.
        if (page is null)
            return then;
        // Without leave to use the camera the run ends here, and the player can open the check
        // again later.
        return await photos.MayUseCameraAsync() ? await photos.TakePhotosAsync(page, over) : KycFlowState.None;
    }

    async Task<KycFlowState> TellAsync(KycStatusView view, CancellationToken over)
    {
        await panel.AskAsync(view, over);
        return KycFlowState.None;
    }

    async Task<KycFlowState> CompleteAsync(KycFlowState step, CancellationToken over)
    {
        // Raised before the verdict is waited for, so that listeners need not wait until the
        // player has closed the last page.
        OnComplete?.Invoke();
        if (step != KycFlowState.DocumentSubmitted)
            return KycFlowState.None;
        // Often the verdict is there at once.
        var state = await ShortWait.For(resource.GetKycState, over, VerdictPatience);
        over.ThrowIfCancellationRequested();
        // A late, refused or missing state shows the Submitted page; Verified needs a clear
        // answer.
        return await TellAsync(state.Data?.Verification == KycVerificationState.IsVerified ? panel.Verified : panel.Submitted, over);
    }

    async Task<KycFlowState> SendCodeAsync(ASubKycView from, CancellationToken over)
    {
        // A number that is already verified is refused with a verdict of DataCollectingProcess,
        // which passes over the code step.
        var then = await SendAsync(from, KycFlowState.OtpVerification, limit => resource.PostPhoneNumber(panel.Contact.PhoneNumber!, limit), over);
        if (then == KycFlowState.OtpVerification)
            panel.Code.CodeWasSent(panel.Contact.ShownPhoneNumber);
        return then;
    }

    /// <summary>
    /// A missing state, phone or status counts as not confirmed.
    /// </summary>
    static bool IsPhoneConfirmed(Response<KycStateModel> state) => state.Data?.PhoneNumber?.Status == "completed";

    /// <summary>Sends what the player has filled in. Answers the next step, another one that a verdict leads to, or the same again when he has read what is wrong.</summary>
    async Task<KycFlowState> SendAsync<T>(
        ASubKycView from, KycFlowState next, Func<CancellationToken, Task<Response<T>>> ask, CancellationToken over, bool withSpinner = true)
    {
        KycFlowState? verdict = null;
        var answer = await call.Ask(ask, over, refused =>
        {
            // A verdict goes before field errors: when there is one, the form is not marked at
            // all. It is kept outside the call because the handler can only answer yes or no.
            verdict = KycErrorMapper.VerdictOf(refused, next);
            return verdict is not null || from.Refuse(KycErrorMapper.FieldErrorsOf(refused));
        }, withSpinner);
        // Three outcomes: after sending the birth date, success gives OtpVerification,
        // DataDuplicated gives DocumentDuplicated, and a refused date gives IdentityInput again.
        return answer.Success ? next : verdict ?? from.State;
    }
}
