/*
 * Shows how far the player's verification has come and gives the main button the action that fits.
 * SetUpVerifiedState draws the state shown last, then asks the back end until it answers or the
 * request's token is cancelled. Show turns a state into looks, words and the action. The page, the
 * end of the verification and the test events all come through SetUpVerifiedState, while
 * UpdateLimits runs apart from it.
 */
namespace Game.Profile;

/// <summary>The way from the balance to the player's own money, as far as it is open to him.</summary>
public sealed partial class WithdrawButtonSection : Component
{
    const double SecondsBetweenTries = 5;

    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IPlayerBehaviorAnalytics analytics = null!;
    [Inject] readonly IWithdrawalFlowService withdrawals = null!;
    [Inject] readonly IWithdrawalResource resource = null!;
    [Inject] readonly IKycService kyc = null!;
    [Inject] readonly IGuestDepositGate guestDepositGate = null!;

    /// <summary>
    /// Hands out the token that the asking loop watches; OnDisable stops it, so a hidden section
    /// does not go on asking.
    /// </summary>
    readonly Latest request = new();
    /// <summary>
    /// The state drawn last. Null until one is known and again after a logout, which brings the
    /// spinner back.
    /// </summary>
    KycVerificationState? shown;
    Action act = () => { };

    bool IsGuest => playerManager.ModelReadonly.IsGuest;

    /// <summary>Asks the back end anew. What it said last stays until it answers.</summary>
    public void SetUpVerifiedState() => SetUpVerifiedStateAsync(request.Start()).Forget();

    public async Task UpdateLimits()
    {
        // A failed or empty answer leaves the amount as it was.
        if (await ShortWait.For(resource.GetLimits, Object.Destroyed) is not { Success: true, Data: { } limits })
            return;
        var least = MoneyFormatResolver.Format(limits.EffectiveMinAmount, ItemCodes.Cash, FormatRequestSource.Withdrawal);
        // MinAmount decides whether there is a line at all, EffectiveMinAmount gives the figure in
        // it.
        withdrawAmount.Text = limits.MinAmount is null ? "" : LocalizationService.Get(LocKeys.Profile.MinWithdrawAmount, [least]);
    }

    protected override void OnCreate()
    {
        // Reads the field at the click, so Show can change the action without subscribing anew.
        mainButton.Clicked += () => act();
        shopButton.Clicked += () => GoToShopAsync().Forget();
        kyc.OnComplete += SetUpVerifiedState;
        // Forgets the state as well as hiding it, or the next player would be shown that of the
        // last one.
        this.Listen<UserLoggedOut>(_ => Show(shown = null));
        this.Listen<EnableApprovedState>(_ => Pretend(KycVerificationState.IsVerified));
        this.Listen<EnableInReviewState>(_ => Pretend(KycVerificationState.InReview));
        this.Listen<EnableNotApprovedState>(_ => Pretend(KycVerificationState.NotVerified));
        Show(shown);
    }

    protected override void OnDisable() => request.Stop();

    protected override void OnDestroy() => kyc.OnComplete -= SetUpVerifiedState;

    async Task SetUpVerifiedStateAsync(CancellationToken replaced)
    {
        // A guest may have linked an account.
        Show(shown);
        while (true)
        {
            var state = await kyc.GetKycState(replaced);
            // Checked before anything is drawn, so a late answer to a cancelled request does not
            // overwrite a newer state.
            if (replaced.IsCancellationRequested)
                return;
            // Until the back end can be asked, what is stored has to do.
            Show(shown = state ?? shown ?? playerManager.ModelReadonly.KycState);
            // Only a real answer ends the loop. With none, nothing shown and InReview stored,
            // InReview is drawn and the question is put again after 5 seconds.
            if (state is not null)
                return;
            await Wait.RealSeconds(SecondsBetweenTries, replaced);
        }
    }

    void Show(KycVerificationState? state)
    {
        ShowVerification(state);
        (var key, act) = state switch
        {
            KycVerificationState.IsVerified or KycVerificationState.InReview => (LocKeys.Profile.Withdraw, () => withdrawals.RequestWithdrawal().Forget()),
            _ when IsGuest => (LocKeys.Profile.LogInToWithdraw, () => Mediator.Raise(new OpenRegisterAccountPanel())),
            _ => (LocKeys.Profile.VerifyWithdraw, (Action)kyc.Show),
        };
        // In review the button says the same as for a verified player but cannot be pressed.
        mainButton.Says(key).Interactable = state != KycVerificationState.InReview;
    }

    void Pretend(KycVerificationState state)
    {
        // A guest cannot be given the verified look; he is told to log in, and nothing is changed.
        if (state == KycVerificationState.IsVerified && IsGuest)
        {
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Profile.LogInFirst)));
            return;
        }

        playerManager.SetKycState(state);
        // Set before the request starts, because its first step draws this field. The next answer
        // of the back end replaces it.
        shown = state;
        SetUpVerifiedState();
    }

    async Task GoToShopAsync()
    {
        analytics.Track_ProfileGoToShop();
        // When the gate refuses, the player stays on the page.
        if (!await guestDepositGate.EnsureCanDepositAsync(Object.Destroyed))
            return;
        // The section has to stand inside a popup, which is closed before the shop is raised.
        Object.InParents<GenericPopup>()!.Close();
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), StoreItemType.Deposit));
    }
}

// For trying the section by hand: each shows or hides it, or gives it a look until the back end says otherwise.

public readonly record struct ShowDebugKYCSection : ISystemEvent;

public readonly record struct HideDebugKYCSection : ISystemEvent;

public readonly record struct EnableApprovedState : ISystemEvent;

public readonly record struct EnableInReviewState : ISystemEvent;

public readonly record struct EnableNotApprovedState : ISystemEvent;
