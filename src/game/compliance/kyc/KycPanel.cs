namespace Game.Compliance;

/// <summary>What the player wants to do with the step before him.</summary>
public enum KycRequest
{
    Continue,
    Back,
    NewCode,
}

/// <summary>The panel of the identity check. It stands still, and the steps slide through it.</summary>
public sealed partial class KycPanel : GenericPopup, ILeadsToWebPages
{
    const float SlideSeconds = 0.1f, LampSeconds = 0.25f;

    TaskCompletionSource<KycRequest> request = new();
    ASubKycView? shown;

    // Not while it is on its way out.
    bool isUp;

    public override string BusinessName => "KYCVerification";

    /// <summary>Shows a step and waits for what the player does with it.</summary>
    public async Task<KycRequest> AskAsync(ASubKycView view, CancellationToken over)
    {
        try
        {
            await ShowAsync(view, over);
            request = new();
            return await request.Task.WaitAsync(over);
        }
        finally
        {
            // Whoever has read what was refused may send it again.
            view.ForgetRefusals();
        }
    }

    public async Task ShowAsync(ASubKycView view, CancellationToken over)
    {
        var slides = isUp && shown != view;
        if (slides)
            await Slide(shown!, -Height).End(over);
        foreach (var other in views)
            other.Object.IsActive = other == view;
        shown = view;
        ShowFrame(view);
        view.Prepare();
        view.Transform.AnchoredPosition = new(0, slides ? -Height : 0);
        if (slides)
            await Slide(view, 0).End(over);
        if (isUp)
            return;
        isUp = true;
        OpenAsync().Forget();
    }

    public void Clear()
    {
        foreach (var view in views)
            view.Clear();
    }

    protected override void OnReady()
    {
        wayOn.Clicked += () => request.TrySetResult(KycRequest.Continue);
        wayBack.Clicked += () => request.TrySetResult(KycRequest.Back);
        Code.NewCodeWanted += () => request.TrySetResult(KycRequest.NewCode);
        close.Clicked += Close;
        OnBeforeClose += () => isUp = false;
        foreach (var view in views)
        {
            view.Changed += () =>
            {
                if (view == shown)
                    wayOn.Interactable = view.IsComplete;
            };
        }
    }

    static Tween Slide(ASubKycView view, float y) => view.Transform.MoveYTo(y, SlideSeconds, new() { Ease = Ease.Linear, RealTime = true });
}
