namespace FenloLib.NavigationLayer;

/// <summary>A screen or popup as the stack sees it.</summary>
public interface IGenericPopup
{
    bool IsOpen { get; }

    /// <summary>Names the screen in analytics and logs, and picks its remote pictures.</summary>
    string BusinessName { get; }

    /// <summary>The stack's key: two screens of one name count as the same.</summary>
    string Name { get; }

    Floor Floor { get; }

    Canvas Canvas { get; }

    PopupAnimations ShowAnimation { get; }

    PopupAnimations HideAnimation { get; }

    void Initialise();

    void InvokeSound(bool show);

    void PlacedOnTop();

    Task ShowGenericPanel(bool now, float timing);

    Task CloseGenericPanel(bool now, float timing);
}

/// <summary>
/// The base of every screen and popup. A show and a close may overlap: the newer one stops the other's animation and
/// alone decides whether the popup is seen, open and blurred.
/// </summary>
public abstract partial class GenericPopup : Component, IGenericPopup
{
    readonly BackdropBlurController backdropBlur = new();
    PopupPanelAnimator animator = null!;
    PopupAnimations showAnimation, hideAnimation;
    private protected bool playSound;
    Action? filling;

    // Counts shows and closes; only the newest one may still change anything after a wait.
    int run;

    public event Action? OnBeforeOpen;

    public event Action? OnAfterOpen;

    public event Action? OnBeforeClose;

    public event Action? OnAfterClose;

    [Inject] public INavigationManager NavigationManager { get; set; } = null!;

    public abstract string BusinessName { get; }

    public virtual Floor Floor => Floor.Home;

    public Canvas Canvas { get; private set; } = null!;

    public bool IsOpen => animator.IsOpen;

    public PopupAnimations ShowAnimation => animator.ShowAnimation;

    public PopupAnimations HideAnimation => animator.HideAnimation;

    /// <summary>Makes the popup ready and hides it. It does so itself when it wakes; nobody else has to.</summary>
    public void Initialise()
    {
        Canvas = Object.Get<Canvas>()!;
        var restPosition = animator?.RestPosition;
        if (animator is null)
            Object.Destroyed.Register(backdropBlur.Release);
        animator = new PopupPanelAnimator(this, BackgroundCanvasGroup, PanelCanvasGroup, showAnimation, hideAnimation, playSound);
        animator.Initialise(restPosition);
        backdropBlur.Initialise();
        CloseGenericPanel(true, 0.4f).Forget();
    }

    /// <summary>Puts the popup on the screen, or brings it back to the top.</summary>
    public Task OpenAsync(PushMode mode = PushMode.InFront) => NavigationManager.PushAsync(this, mode, instant: false);

    public void Close() => NavigationManager.CloseAsync(this, instant: false).Forget();

    public void InvokeSound(bool show) => animator.InvokeSound(show);

    public virtual void PlacedOnTop() => NavigationManager.PopupWasShown(this);

    public virtual async Task ShowGenericPanel(bool now, float timing)
    {
        try
        {
            Fill();
        }
        catch
        {
            // Unseen, it would keep its place, and never open again.
            await NavigationManager.CloseAsync(this, instant: true);
            throw;
        }

        var thisRun = ++run;
        BackdropBlurCapture.Leaving.Remove(Canvas);
        animator.Open();
        animator.KillPanel();
        await backdropBlur.CaptureAsync();
        if (thisRun != run || !IsAlive)
            return;
        OnBeforeOpen?.Invoke();
        await animator.Show(now ? 0 : timing);
        OnAfterOpen?.Invoke();
    }

    public async Task CloseGenericPanel(bool now, float timing)
    {
        var thisRun = ++run;
        BackdropBlurCapture.Leaving.Add(Canvas);
        animator.KillPanel();
        OnBeforeClose?.Invoke();
        // Whoever waited for the animation that has just been stopped may have opened the popup again.
        // And one that was closed before its backdrop was ready has nothing to animate.
        if (thisRun == run)
            await animator.Hide(now || !Object.IsActive ? 0 : timing);
        OnAfterClose?.Invoke();
        if (thisRun != run)
            return;
        BackdropBlurCapture.Leaving.Remove(Canvas);
        backdropBlur.Release();
        animator.Close();
    }

    /// <summary>From the next show on.</summary>
    public void ChangeInDirection(PopupAnimations direction)
    {
        showAnimation = direction;
        animator?.SetShowDirection(direction);
    }

    public void ChangeOutDirection(PopupAnimations direction)
    {
        hideAnimation = direction;
        animator?.SetHideDirection(direction);
    }

    /// <summary>Once, when the popup is ready and hidden: the place to say what it listens to.</summary>
    protected virtual void OnReady()
    {
    }

    /// <summary>Opens the popup whenever somebody asks for it, filled with what the message brings.</summary>
    protected void OpenOn<TMessage>(Action<TMessage>? fill = null)
        where TMessage : IScreenSort => this.Listen<TMessage>(message =>
    {
        filling = () => fill?.Invoke(message);
        OpenAsync(message.PushMode).Forget();
        // One that was open already is not shown anew.
        Fill();
    });

    // On the stack by now: a dialog that the filling opens lies above the popup.
    void Fill()
    {
        var fill = filling;
        filling = null;
        fill?.Invoke();
    }

    protected sealed override void OnCreate()
    {
        Initialise();
        OnReady();
    }
}
