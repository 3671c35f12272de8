/*
 * Tests the nickname rules and the login step that proposes, checks and saves a nickname. The test
 * class is itself the step's view: Type and Next raise the view's events, and the step answers
 * through the ILoginScreenView methods, which leave their result in error and canGoOn. The step's
 * outcome, saved or lost, is collected in ended. Tests that save call session.SignedIn() and
 * script the line first, because the step sends its requests while the loop is stepped.
 */
using Xunit;

namespace Game.Tests.Session;

public sealed class NicknameTests : IDisposable, ILoginScreenView
{
    readonly TestSession session = new();
    readonly UniqueUserNameController rules;
    readonly UsernameInteractor step;
    readonly List<string> ended = [];
    string? error;
    /// <summary>
    /// Whether the Next button is enabled. EnableNext and SetSaving both write it, so the later
    /// call wins; Save also reads it to see that a refused attempt is over.
    /// </summary>
    bool canGoOn = true;

    public NicknameTests()
    {
        rules = new UniqueUserNameController(new ProfileResource(session.Builder()));
        step = new UsernameInteractor(this, rules, session.Players, new PlayerBehaviorAnalytics(session.Players, new AnalyticsHandlers(null!), default), session.Auth, new SessionTokenGate());
        step.UsernameSaved += () => ended.Add("saved");
        step.SessionLost += () => ended.Add("lost");
    }

    public event Action<LogInType>? ClickLogin;

    public event Action? ClickNext;

    public event Action<UsernameInputState>? NicknameChanged;

    public void Dispose() => session.Dispose();

    /// <summary>
    /// The length is 4 to 12 after trimming: "  Ann  " has seven characters and is still too short.
    /// Blank, dot, dash and underscore may occur once each, so "a b-c.d_" passes and a second
    /// underscore fails. A dash in front or a dot at the end is refused, an underscore at the end
    /// is not.
    /// </summary>
    [Theory]
    [InlineData("Ann", UsernameErrorType.SizeLimitExceeded)]
    [InlineData("  Ann  ", UsernameErrorType.SizeLimitExceeded)]
    [InlineData("Thirteen-long", UsernameErrorType.SizeLimitExceeded)]
    [InlineData("a b c", UsernameErrorType.InvalidCharacters)]
    [InlineData("-Annie", UsernameErrorType.InvalidCharacters)]
    [InlineData("Annie.", UsernameErrorType.InvalidCharacters)]
    [InlineData("Änne", UsernameErrorType.InvalidCharacters)]
    [InlineData("LuckyDUCKy", UsernameErrorType.InvalidCharacters)]
    [InlineData("a b-c.d_e_", UsernameErrorType.InvalidCharacters)]
    [InlineData("a b-c.d_", UsernameErrorType.None)]
    [InlineData("Twelve-long_", UsernameErrorType.None)]
    public void A_nickname_is_short_plain_and_decent(string name, UsernameErrorType expected)
    {
        // The out variable hides the field of the same name here. A message must be present
        // exactly when the name is refused.
        Assert.Equal(expected == UsernameErrorType.None, rules.ValidateUsername(name, out var message, out var error));
        Assert.Equal((expected, expected == UsernameErrorType.None), (error, message is null));
    }

    /// <summary>
    /// The full name comes first, then the trimmed given name, then the localized word with the
    /// profile's id. A name that is merely too long, here 20 characters, is still proposed, but
    /// with its error shown at once.
    /// </summary>
    [Theory]
    [InlineData("Ann Example", "Ann", "Ann Example", false)]
    [InlineData("Änne", " Anne ", "Anne", false)]
    [InlineData("Änne", "", "Playeru1", false)]
    [InlineData("Ann With A Long Name", "", "Ann With A Long Name", true)]
    public void The_first_proposal_is_what_the_player_is_called(string name, string givenName, string proposed, bool isWrong)
    {
        SignInProfileStorage.Save("u1", new SignInProfile(name, givenName, "u1"));
        Assert.Equal(proposed, step.PrefillUsername());
        Assert.Equal(isWrong, error is not null);
    }

    [Fact]
    public void Whoever_is_called_nothing_that_can_be_used_is_proposed_a_name_in_his_language()
    {
        SignInProfileStorage.Save("u1", new SignInProfile("Änne", "", "5de2"));
        var texts = StringDatabase.Instance;
        try
        {
            foreach (var locale in texts.AvailableLocales)
            {
                texts.SelectedLocale = locale;
                // The error must stay null, so each translation has to pass the nickname rules
                // together with the id: with four characters of id, it may have eight at most.
                Assert.Equal((texts.Get(LocKeys.Nickname.Proposal) + "5de2", null), (step.PrefillUsername(), error));
            }
        }
        finally
        {
            // The string database is one shared instance; a locale left selected would change the
            // texts that other tests compare.
            texts.SelectedLocale = texts.AvailableLocales[0];
        }
    }

    /// <summary>
    /// Status 200 alone is no success: "taken" in the body is refused with the general text, while
    /// error 1601 has a text of its own.
    /// </summary>
    [Theory]
    [InlineData(200, """{"data": {"status": "OK"}}""", "saved", null)]
    [InlineData(200, """{"data": {"status": "taken"}}""", null, "Something went wrong. Please try again.")]
    [InlineData(422, """{"errors": [{"code": 1601}]}""", null, "That nickname is taken. Try another one!")]
    public void A_refused_nickname_can_be_changed(int status, string answer, string? ended, string? error)
    {
        session.SignedIn();
        session.Line.At("/api/profile/update").Answers(status, answer).At("/api/profile").Answers(200, """{"data": {"nickname": "Annie"}}""");
        Save(" Annie ");
        // Next is enabled again only after a refusal; once the name is saved it stays disabled.
        Assert.Equal((ended, error, ended is null), (this.ended.SingleOrDefault(), this.error, canGoOn));
        Assert.Contains("\"Annie\"", session.Line.Sent[0].Body);
    }

    [Fact]
    public void Who_has_a_nickname_goes_on_although_the_profile_does_not_come()
    {
        session.SignedIn();
        // The profile request is never answered, so the step must not make its end depend on it.
        session.Line.At("/api/profile/update").Answers(200, """{"data": {"status": "Ok"}}""").At("/api/profile").Hangs();
        Save("Annie");
        Assert.Equal(["saved"], ended);
    }

    [Fact]
    public void A_wrong_nickname_is_explained_on_next_and_never_sent()
    {
        session.SignedIn();
        Type("-Annie");
        // Before the first Next, a wrong character is neither explained nor does it disable the
        // button. Next explains it, and from then on the errors below appear while typing.
        Assert.Equal((true, null), (canGoOn, error));
        Next();
        Assert.Equal((true, true), (canGoOn, error is not null));
        Type("Annie");
        Type("Ann");
        Assert.Equal((false, "Use 4 to 12 characters"), (canGoOn, error));
        Type("-Annie");
        Assert.Equal("Use A to Z, digits, and at most one blank, dot, dash or underscore", error);
        Assert.Empty(session.Line.Sent);
    }

    [Fact]
    public void A_nickname_is_sent_once_however_often_the_player_asks()
    {
        session.SignedIn();
        session.Line.At("/api/profile/update").AnswersLater(out var late).At("/api/profile").Answers(200, """{"data": {"nickname": "Annie"}}""");
        Type("Annie");
        Next();
        Assert.False(canGoOn);
        // Next() raises the event whatever canGoOn says, so the step itself has to ignore the
        // second click while the first request is pending.
        Next();
        late.SetResult("""{"data": {"status": "Ok"}}""");
        Loop.StepUntil(() => ended.Count > 0);
        Assert.Single(session.Sent("/api/profile/update"));
    }

    [Fact]
    public void A_session_that_ends_meanwhile_ends_the_step()
    {
        session.SignedIn();
        session.Line.AnswersLater(out var late);
        Type("Annie");
        Next();
        // The token goes while the request is pending. Although the answer is a success, the step
        // must then end as lost and not as saved.
        TokenStorage.DeleteAccessToken();
        late.SetResult("""{"data": {"status": "Ok"}}""");
        Loop.StepUntil(() => ended.Count > 0);
        Assert.Equal(["lost"], ended);
    }

    void ILoginScreenView.ResetLayout() => ClickLogin?.Invoke(LogInType.Guest);

    Task ILoginScreenView.ShowFormAsync(float duration, Func<float, Task>? concurrentAnimation) => Task.CompletedTask;

    void ILoginScreenView.SetLoginFormInteractable(bool enable)
    {
    }

    void ILoginScreenView.SetLoginInProgress(bool inProgress)
    {
    }

    void ILoginScreenView.EnableNext(bool enable) => canGoOn = enable;

    void ILoginScreenView.SetSaving(bool isSaving) => canGoOn = !isSaving;

    void ILoginScreenView.SetTermsText(string formatted)
    {
    }

    Task ILoginScreenView.ShowUsernamePanelAsync(string prefilledUsername) => Task.CompletedTask;

    void ILoginScreenView.ShowInputError(string message) => error = message;

    void ILoginScreenView.HideInputError() => error = null;

    /// <summary>
    /// Validates before raising the event, because the state handed to the step already carries the
    /// message and error for that name.
    /// </summary>
    void Type(string name)
    {
        rules.ValidateUsername(name, out var message, out var error);
        NicknameChanged!(new UsernameInputState(name, message, error));
    }

    /// <summary>
    /// Works only for a name that gets sent: saving disables Next, and the wait ends when the step
    /// is over or Next is enabled again. With a name refused locally, Next may stay enabled and the
    /// wait ends at once.
    /// </summary>
    void Save(string name)
    {
        Type(name);
        Next();
        Loop.StepUntil(() => ended.Count > 0 || canGoOn);
    }

    /// <summary>
    /// The click is queued and handled within the step of the loop, so its first effects can be
    /// checked on return.
    /// </summary>
    void Next()
    {
        Loop.Post(ClickNext!);
        Loop.Step();
    }
}
