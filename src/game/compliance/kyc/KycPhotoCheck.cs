namespace Game.Compliance;

/// <summary>The page on which the player takes photos of himself and of his papers. It closes by itself when the back end has made up its mind.</summary>
public sealed class KycPhotoCheck(IKycResource resource, IPopupController popups)
{
    /// <summary>Answers the step that follows; none when the player has left the page.</summary>
    public async Task<KycFlowState> TakePhotosAsync(string page, CancellationToken over)
    {
        var check = new Run(resource);
        return await new WebViewPollingOrchestrator<KycFlowState, KycFlowState>().ExecuteAsync(
            page, Guid.NewGuid(), MayLeave, check, check, check, new WebViewPollingOptions("[KYC Photo]", "identity_photo"), over: over);
    }

    /// <summary>Photos need a camera. Without leave to use it the player is told how to give it.</summary>
    public async Task<bool> MayUseCameraAsync()
    {
        var status = await WebViewCameraPermission.RequestAsync();
        if (status == RuntimePermission.Status.Denied)
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Webview.CameraPermissionRequired)));
        else if (status == RuntimePermission.Status.DeniedPermanently && await popups.ShowQuestion(
            LocalizationService.Get(LocKeys.Popup.Info), LocalizationService.Get(LocKeys.Webview.CameraPermissionSettings),
            LocalizationService.Get(LocKeys.Shared.OpenSettings), LocalizationService.Get(LocKeys.Shared.Cancel), highlightYes: false, yesIsLeft: false))
            RuntimePermission.OpenAppSettings();
        return status == RuntimePermission.Status.Granted;
    }

    Task<bool> MayLeave(CancellationToken page) => popups.AskYesOrNo(LocKeys.Kyc.Cancel, LocKeys.Kyc.VerificationFailText, over: page);

    /// <summary>One visit to the page.</summary>
    sealed class Run(IKycResource resource) : IWebViewPollSource<KycFlowState>, IWebViewPollResolver<KycFlowState, KycFlowState>, IWebViewForceCloseHandler<KycFlowState>
    {
        /// <summary>How long a verdict is waited for once the photos are taken, and the answer of one poll.</summary>
        const double DecisionPatience = 60, PollPatience = 10;

        double? decisionAwaitedSince;

        public async Task<PollSnapshot<KycFlowState>> PollAsync(int attempt, CancellationToken ct)
        {
            var answer = await ShortWait.For(resource.GetKycState, ct, PollPatience);
            var verdict = answer.Success ? Read(answer.Data!) : ReadRefusal(answer);
            return verdict is { } step ? PollSnapshot<KycFlowState>.Reached(step, null) : PollSnapshot<KycFlowState>.Continue();
        }

        public KycFlowState ResolveFromPoll(KycFlowState terminal, string? message) => terminal;

        public Task<KycFlowState> HandleForceCloseAsync(CancellationToken ct) => Task.FromResult(KycFlowState.None);

        KycFlowState? Read(KycStateModel state)
        {
            switch (state.IdentityPhoto)
            {
                case { Status: "completed" }:
                    return KycFlowState.DocumentSubmitted;
                case { Status: "failed" } or { Status: "pending", ProviderStatus: "failed" }:
                    return KycFlowState.DocumentVerificationFailed;
                case { Status: "pending", ProviderStatus: "complete" }:
                    decisionAwaitedSince ??= Clock.Now;
                    break;
            }

            // It takes people to decide: the player need not wait here.
            return Clock.Now - decisionAwaitedSince >= DecisionPatience ? KycFlowState.DocumentSubmitted : null;
        }

        // A line that is down for a moment says nothing about the photos.
        static KycFlowState? ReadRefusal(Response refused) => refused.HandledError || refused.ErrorCodes.All(code => code < 1000)
            ? null
            : KycErrorMapper.VerdictOf(refused, KycFlowState.DocumentSubmitted) ?? KycFlowState.DocumentVerificationFailed;
    }
}
