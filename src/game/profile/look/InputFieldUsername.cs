using System.Diagnostics.CodeAnalysis;

namespace Game.Profile;

/// <summary>Judges a nickname as it is typed.</summary>
public delegate bool UsernameValidator(string? username, [NotNullWhen(false)] out string? errorMessage, out UsernameErrorType errorType);

/// <summary>The field for nicknames: hands out every text together with the verdict on it.</summary>
public sealed class InputFieldUsername : Component
{
    UsernameValidator validate = null!;
    Action<UsernameInputState> onChangeUsername = null!;

    public InputField MainInputField { get; set; } = null!;

    public void Initialize(Action<UsernameInputState> callback, UsernameValidator validator)
    {
        (onChangeUsername, validate) = (callback, validator);
        MainInputField.Changed += SetPlayerNickName;
    }

    public void SetInput(string text) => MainInputField.Text = text;

    /// <summary>Neither judged nor handed out.</summary>
    public void SetWithoutNotify(string text) => MainInputField.SetSilently(text);

    public void OnSelect() => MainInputField.Focus();

    void SetPlayerNickName(string text)
    {
        validate(text, out var message, out var type);
        onChangeUsername(new UsernameInputState(text, message, type));
    }
}
