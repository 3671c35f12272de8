/*
 * Builds the sign-in form, the spinner and the nickname panel, and fills the fields that the rest
 * of the class works with. New only builds: Initialise has to follow before clicks and edits reach
 * anyone.
 */
namespace Game.Session;

public sealed partial class LoginScreenView
{
    SplashScreenSignInForm activeForm = null!;
    CanvasGroup loginLoading = null!, enterUserName = null!;
    Button nextButton = null!;
    InputFieldUsername nameChanger = null!;
    Tag redNotice = null!;
    FieldLook fieldLook = null!;
    SceneObject nextText = null!, savingSign = null!;

    internal static LoginScreenView New(SceneObject parent) => Build.Group(parent, "Sign-in").Object.Add<LoginScreenView>(view =>
    {
        view.Fill();
        view.activeForm = SplashScreenSignInForm.New(view.Object);
        view.loginLoading = Build.Group(view.Object, "Signing in").Object.Add<CanvasGroup>().At(0, 1300, 600, 300, Alignment.UpperCenter);
        Build.Spinner(view.loginLoading.Object, 200).At(0, 0, Alignment.UpperCenter);
        view.AddNicknamePanel();
    });

    // In the upper half: a keyboard may come.
    void AddNicknamePanel()
    {
        var panel = Build.Box(Object, Boxes.Panel(), "Nickname").At(0, 420, 960, 660, Alignment.UpperCenter);
        enterUserName = panel.Object.Add<CanvasGroup>();
        Build.Text(panel.Object, "", TextStyles.Heading).Says(LocKeys.Splash.EnterUsername).At(0, 56, 860, 70, Alignment.UpperCenter);
        var field = Build.Field(panel.Object, "").At(0, 164, 836, 124, Alignment.UpperCenter);
        field.Placeholder!.Get<Label>()!.Says(LocKeys.Splash.ChangeUsernameHint);
        field.Limit = 24;
        // Submitting the field raises ClickNext directly and does not pass through nextButton, so
        // a handler gets the event from two sources and cannot tell them apart.
        field.Submitted += _ => ClickNext?.Invoke();
        fieldLook = field.Object.Get<FieldLook>()!;
        nameChanger = field.Object.Add<InputFieldUsername>(f => f.MainInputField = field);
        redNotice = Build.Notice(panel.Object, "").At(0, 326, 836, 76, Alignment.UpperCenter);
        nextButton = Build.Button(panel.Object, "", Tone.Gold, ButtonSize.Main).At(0, 441, 520, 156, Alignment.UpperCenter);
        nextButton.Says(LocKeys.Splash.Next);
        // The label and the spinner share the button. SetSaving shows one and switches off the
        // other, which is why both are kept as objects and not as components.
        nextText = nextButton.Object.InChildren<Label>()!.Object;
        savingSign = Build.Spinner(Build.ContentOf(nextButton), 110).At(0, 0, Alignment.MiddleCenter).Object;
    }
}
