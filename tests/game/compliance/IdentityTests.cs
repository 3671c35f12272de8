/*
 * Walks the identity check through its window, by typing and tapping, against the server of
 * OnlineTest. The constructor opens the panel, so a test begins at the contact page; the helpers
 * that fill a page type into it and then tap on, and Until waits for the page that follows.
 * ComeBack kills the app and opens the check anew, which shows what the server remembers and what
 * the client has lost.
 */
using System.Text.RegularExpressions;
using Autofac;
using Game.Tests.Match;
using Game.Tests.Web;
using Practice.Identity;
using Xunit;

namespace Game.Tests.Compliance;

/// <summary>A player proves to the practice back end who he is, with nothing but the window before him.</summary>
public sealed class IdentityTests : OnlineTest
{
    const string Number = "12125550187";

    readonly List<string> told = [];
    int completed;

    public IdentityTests()
        : base("google", "nina")
    {
        Mediator.Subscribe<ShowInfoExternal>(message => told.Add(message.Info));
        Start();
    }

    /// <summary>
    /// Looked up on each use, because ComeBack starts the app anew.
    /// </summary>
    KycPanel Panel => Scene.FindFirst<KycPanel>()!;

    [Fact]
    public void A_known_player_is_verified_after_two_short_forms()
    {
        FillContact();
        TypeCode();
        Until(() => IsAt(Panel.Details));
        // Field 2 is left out of the comparison; the blank in the list is field 3, whose four
        // digits FillDetails types.
        Assert.Equal(["Nina", "Vale", "", "14 Lantern Street", "Austin", "TX", "73301"], Fields(Panel.Details).Where((_, i) => i != 2).Select(field => field.Text));
        FillDetails();
        Until(() => IsAt(Panel.Verified));
        Assert.Equal(1, completed);
        TapWayOn();
        Until(() => !Panel.IsOpen);
        Assert.Equal(KycVerificationState.IsVerified, Answer(Services.Resolve<IKycService>().GetKycState()));
        Assert.Empty(told);
        // As whole words: some of these digits may stand in any id.
        Assert.DoesNotContain(Log.Lines, line => Regex.IsMatch(line.Message, $@"\b({Number}|Vale|Lantern|73301|1990-05-17)\b"));
    }

    [Fact]
    public void Whoever_comes_back_goes_on_behind_what_is_confirmed()
    {
        Switch(new { identity = "photo" });
        FillContact();
        Until(() => IsAt(Panel.Code));
        ComeBack();
        // The number was not confirmed before the restart, so the contact page has to be filled in
        // again.
        FillContact();
        TypeCode();
        Until(() => IsAt(Panel.Details));
        ComeBack();
        Until(() => IsAt(Panel.Details));
        // The suggested data did not survive the restart, so the test supplies it itself through
        // Suggest.
        Assert.All(Fields(Panel.Details), field => Assert.Empty(field.Text));
        Panel.Details.BirthDate = new(1990, 5, 17);
        Panel.Details.Suggest(new("Nina", "Vale", null, null, "Austin", "TX", "73301"));
        FillDetails();
        Until(() => IsAt(Panel.Photo));
        ComeBack();

        PhoneSettings.Change(phone => phone.Permissions["android.permission.CAMERA"] = RuntimePermission.Status.Granted);
        var page = new InnerPage();
        Until(() => IsAt(Panel.Photo));
        TapWayOn();
        Until(() => page.Address is not null);
        page.Press(Server, "finish");
        Until(() => IsAt(Panel.Verified));
        Assert.Null(page.Address);
        Assert.Equal(KycVerificationState.IsVerified, Answer(Services.Resolve<IKycService>().GetKycState()));
    }

    void ComeBack()
    {
        KillApp();
        Start();
    }

    void Start()
    {
        var service = Services.Resolve<IKycService>();
        service.OnComplete += () => completed++;
        service.Show();
        Until(() => Panel.IsOpen);
    }

    /// <summary>
    /// A page that is still moving into place does not count, as its position is not yet zero.
    /// </summary>
    bool IsAt(ASubKycView view) => Panel.IsOpen && view.Object.IsActive && view.Transform.AnchoredPosition == Vector2.Zero;

    void FillContact()
    {
        Until(() => IsAt(Panel.Contact));
        Panel.Contact.BirthDate = new(1990, 5, 17);
        Type(Fields(Panel.Contact)[1], Number);
        TapWayOn();
    }

    void TypeCode(string? code = null)
    {
        Until(() => IsAt(Panel.Code));
        TestInput.Type(code ?? SentCode());
        TapWayOn();
    }

    void FillDetails()
    {
        Type(Fields(Panel.Details)[3], "1234");
        Panel.Details.Object.InChildren<Toggle>()!.IsOn = true;
        TapWayOn();
    }

    /// <summary>
    /// Takes the newest code, and goes through JSON to read the property by its name.
    /// </summary>
    string SentCode() => System.Text.Json.JsonSerializer.SerializeToElement(Server.Get<PhoneCodes>().Shown()[^1]).GetProperty("Code").GetString()!;

    static InputField[] Fields(ASubKycView view) => [.. view.Object.AllInChildren<InputField>()];

    void Type(InputField field, string text)
    {
        // Typed text goes to the focused field, so the focus has to arrive first.
        field.Focus();
        Until(() => field.IsFocused);
        TestInput.Type(text);
    }

    void TapWayOn()
    {
        Pass(0.5);
        // Single throws unless exactly one active button bears one of these labels.
        TestInput.Tap(Panel.Object.AllInChildren<Button>().Single(button => button.Object.IsActiveInScene && button.Object.InChildren<Label>()?.Text is "CONTINUE" or "OK" or "TAKE PHOTOS"));
    }
}
