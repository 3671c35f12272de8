using System.Numerics;
using Engine;

namespace FenloLib.NavigationLayer;

/// <summary>
/// The base of every screen and popup. A show and a close may overlap: the newer one stops the other's animation and
/// alone decides whether the popup is seen, open and blurred.
/// </summary>
public abstract partial class GenericPopup : Component, IGenericPopup
{
    readonly BackdropBlurController backdropBlur = new();
    PopupPanelAnimator animator = null!;
    PopupAnimations showAnimation, hideAnimation;
    bool playSound;

    // Counts shows and closes; only the newest one may still change anything after a wait.
    int run;

    public event Action? OnBeforeOpen;

    public event Action? OnAfterOpen;

    public event Action? OnBeforeClose;

    public event Action? OnAfterClose;

    [Inject]
    public INavigationManager NavigationManager { get; set; } = null!;

    public abstract string BusinessName { get; }

    public Canvas Canvas { get; private set; } = null!;

    public bool IsOpen => animator.IsOpen;

    public PopupAnimations ShowAnimation => animator.ShowAnimation;

    public PopupAnimations HideAnimation => animator.HideAnimation;

    /// <summary>Makes the popup ready and hides it. A second call keeps the panel's first place.</summary>
    public virtual void Initialise()
    {
        Canvas = Object.Get<Canvas>()!;
        Vector2? restPosition = animator?.RestPosition;
        if (animator is null)
            Object.Destroyed.Register(backdropBlur.Release);
        animator = new PopupPanelAnimator(this, BackgroundCanvasGroup, PanelCanvasGroup, showAnimation, hideAnimation, playSound);
        animator.Initialise(restPosition);
        backdropBlur.Initialise();
        CloseGenericPanel(true, 0.4f).Forget();
    }

    public void InvokeSound(bool show) => animator.InvokeSound(show);

    public virtual void PlacedOnTop() => NavigationManager.PopupWasShown(this);

    public virtual async Task ShowGenericPanel(bool now, float timing)
    {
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
}
