/// <summary>The form to the support, over the home screen.</summary>
static class Support
{
    public static void Empty(SceneObject page) => Open(page, () => { });

    /// <summary>
    /// Fills first, so that the list opens with a choice already made.
    /// </summary>
    public static void ListOpen(SceneObject page) => Open(page, () =>
    {
        Fill("robin@example.com");
        Form.InChildren<CustomDropdown>()!.Open();
    });

    public static void Complete(SceneObject page) => Open(page, () => Fill("robin@example.com"));

    /// <summary>
    /// Differs from Complete only in the address, which has no dot after the @.
    /// </summary>
    public static void WrongAddress(SceneObject page) => Open(page, () => Fill("robin@example"));

    public static void Keyboard(SceneObject page) => Open(page, () =>
    {
        Fill("robin@example.com");
        // The keyboard is set before the third field, the message, gets the focus, so that it is
        // there when the field reacts.
        Input.Keyboard = new(true, 860);
        Form.AllInChildren<InputField>()[2].Focus();
    });

    public static void Sending(SceneObject page) => Open(page, () =>
    {
        Fill("robin@example.com");
        LoadingScreen.Show();
    });

    /// <summary>
    /// Looked up anew at each use and fails without a form, so use it only inside the action given
    /// to Open.
    /// </summary>
    static SceneObject Form => Scene.FindFirst<FormSheet>()!.Object;

    /// <summary>
    /// The menu opens on the next turn of the loop, the form at 0.6 seconds, and the action runs at
    /// 1.4, when the form has had 0.8 seconds to appear.
    /// </summary>
    static void Open(SceneObject page, Action then)
    {
        page.Add<SampleApp>();
        Loop.Post(() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel))));
        Tween.After(0.6f, () => Mediator.Raise(new OpenSupportPanel()));
        Tween.After(1.4f, then);
    }

    static void Fill(string email)
    {
        Form.InChildren<CustomDropdown>()!.Selected = 5;
        var fields = Form.AllInChildren<InputField>();
        fields[0].Text = "Robin";
        // The address is set between focus and unfocus, so the field is also left, as after
        // typing.
        fields[1].Focus();
        fields[1].Text = email;
        fields[1].Unfocus();
        fields[2].Text = "I reached level 13 yesterday, but the three grabs of the Trophy Road never came. Could you take a look?";
    }
}
