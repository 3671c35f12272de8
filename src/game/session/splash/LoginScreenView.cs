/*
 * Switches between three canvas groups, the sign-in form, the indicator and the nickname panel,
 * and passes their input on as events. Initialise connects the events and must run before the
 * nickname panel is shown. Each change of a group goes through Show or HideIndicator, which stop
 * the group's running fade first, so that the latest call decides where it ends. ShowFormAsync and
 * ShowUsernamePanelAsync each hide the other's group and the indicator.
 */
namespace Game.Session;

/// <summary>The sign-in form, the "signing in" indicator and the nickname panel.</summary>
public interface ILoginScreenView
{
    event Action<LogInType> ClickLogin;

    event Action ClickNext;

    /// <summary>After every edit, with the verdict on it.</summary>
    event Action<UsernameInputState> NicknameChanged;

    void ResetLayout();

    Task ShowFormAsync(float duration, Func<float, Task>? concurrentAnimation);

    void SetLoginFormInteractable(bool enable);

    void SetLoginInProgress(bool inProgress);

    void EnableNext(bool enable);

    /// <summary>Nothing can be changed or sent meanwhile.</summary>
    void SetSaving(bool isSaving);

    void SetTermsText(string formatted);

    Task ShowUsernamePanelAsync(string prefilledUsername);

    void ShowInputError(string message);

    void HideInputError();
}

public sealed partial class LoginScreenView : Component, ILoginScreenView
{
    const float loginLoadingFadeDuration = 0.25f, popupInDuration = 0.4f;

    /// <summary>
    /// Played while the form fades out, before the nickname panel comes in; null until Initialise.
    /// </summary>
    Func<float, Task> onUserNamePanelAppearAnimation = null!;

    public event Action<LogInType>? ClickLogin;

    public event Action? ClickNext;

    public event Action<UsernameInputState>? NicknameChanged;

    public void Initialise(UsernameValidator validateUsername, Func<float, Task> userNamePanelAppearAnimation)
    {
        onUserNamePanelAppearAnimation = userNamePanelAppearAnimation;
        activeForm.Initialize();
        activeForm.ClickLogin += type => ClickLogin?.Invoke(type);
        nextButton.Clicked += () => ClickNext?.Invoke();
        nameChanger.Initialize(state => NicknameChanged?.Invoke(state), validateUsername);
    }

    public void ResetLayout()
    {
        Show(activeForm.Canvas, 0, 0, false).Forget();
        HideIndicator(0);
        Show(enterUserName, 0, 0, false).Forget();
        HideInputError();
        nameChanger.SetWithoutNotify("");
    }

    public async Task ShowFormAsync(float duration, Func<float, Task>? concurrentAnimation)
    {
        Show(enterUserName, 0, 0, false).Forget();
        // The fade has to start from nothing even when the form is still visible from an earlier
        // showing.
        activeForm.Canvas.Alpha = 0;
        HideIndicator(duration);
        await Task.WhenAll(Show(activeForm.Canvas, 1, duration, true), concurrentAnimation?.Invoke(duration) ?? Task.CompletedTask);
        // The nickname panel is emptied only after the fade, without raising NicknameChanged, so
        // that a later nickname step starts clean.
        HideInputError();
        nameChanger.SetWithoutNotify("");
        EnableNext(false);
    }

    public void SetLoginFormInteractable(bool enable) => activeForm.Canvas.Interactable = enable;

    /// <summary>
    /// Form and indicator fade against each other. The form stops taking touches at once and not at
    /// the end of its fade, so a second click cannot slip in.
    /// </summary>
    public void SetLoginInProgress(bool inProgress)
    {
        Show(activeForm.Canvas, inProgress ? 0 : 1, loginLoadingFadeDuration, !inProgress).Forget();
        if (!inProgress)
        {
            HideIndicator(loginLoadingFadeDuration);
            return;
        }

        // HideIndicator switches the object off when its fade ends, so it must be active again
        // before it can fade in.
        loginLoading.Object.IsActive = true;
        Show(loginLoading, 1, loginLoadingFadeDuration, false).Forget();
    }

    public void EnableNext(bool enable) => nextButton.Interactable = enable;

    public void SetSaving(bool isSaving)
    {
        enterUserName.Interactable = nextText.IsActive = !isSaving;
        savingSign.IsActive = isSaving;
    }

    public void SetTermsText(string formatted) => activeForm.SetTermsText(formatted);

    public async Task ShowUsernamePanelAsync(string prefilledUsername)
    {
        // Half of 0.4, so 0.2 seconds. Form and artwork go first, then the panel waits 0.2 and
        // fades for 0.2, which makes about 0.6 in all if the artwork keeps to its duration.
        const float duration = popupInDuration * 0.5f;
        SetSaving(false);
        EnableNext(false);
        nameChanger.SetInput(prefilledUsername);
        HideIndicator(0.2f);
        await Task.WhenAll(Show(activeForm.Canvas, 0, 0.2f, false), onUserNamePanelAppearAnimation(duration));
        await Show(enterUserName, 1, duration, false, 0.2f);
        // A second call without duration turns touches on only now that the panel is fully
        // visible; the field is selected after that.
        Show(enterUserName, 1, 0, true).Forget();
        nameChanger.OnSelect();
    }

    public void ShowInputError(string message)
    {
        redNotice.Object.IsActive = fieldLook.IsWrong = true;
        redNotice.Say(message, 710);
    }

    public void HideInputError()
    {
        redNotice.Object.IsActive = fieldLook.IsWrong = false;
    }

    void HideIndicator(float duration)
    {
        // Stops a running fade-in, and also an earlier fade-out.
        Tween.StopAll(loginLoading);
        loginLoading.FadeTo(0, duration, new TweenOptions { Completed = () => loginLoading.Object.IsActive = false });
    }

    // What is not to be touched does not stand in the way of touches either.
    static Task Show(CanvasGroup group, float alpha, float duration, bool interactable, float delay = 0)
    {
        Tween.StopAll(group);
        group.Interactable = group.BlocksTouches = interactable;
        return group.FadeTo(alpha, duration, new TweenOptions { Delay = delay }).End();
    }
}
