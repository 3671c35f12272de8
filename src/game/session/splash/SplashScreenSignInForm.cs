namespace Game.Session;

/// <summary>One button for each way to sign in, and the terms below them.</summary>
public sealed partial class SplashScreenSignInForm : Component
{
    public event Action<LogInType>? ClickLogin;

    public CanvasGroup Canvas { get; private set; } = null!;

    public void Initialize()
    {
        google.Clicked += () => ClickLogin?.Invoke(LogInType.Google);
        apple.Clicked += () => ClickLogin?.Invoke(LogInType.Apple);
        guest.Clicked += () => ClickLogin?.Invoke(LogInType.Guest);
    }

    public void SetTermsText(string formatted) => termsText.Text = formatted;
}
