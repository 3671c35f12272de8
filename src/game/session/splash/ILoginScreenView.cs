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

    void SetTermsText(string formatted);

    Task ShowUsernamePanelAsync(string prefilledUsername);

    void ShowInputError(string message);

    void HideInputError();
}
