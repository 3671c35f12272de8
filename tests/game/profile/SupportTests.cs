/*
 * Fills in and sends the customer support form through real taps and typing, then checks the
 * tickets that reach the back end and the state of the form. The constructor opens the panel, and
 * Fill supplies a complete form unless a test passes another address. The properties search the
 * panel anew on each access, so they show its state at that moment.
 */
using System.Text.Json;
using Xunit;

namespace Game.Tests.Profile;

public sealed class SupportTests : AppTest
{
    const string Ticket = "POST /api/customer-support/ticket";

    readonly CustomerSupportPanel panel;

    public SupportTests()
    {
        panel = Scene.FindFirst<CustomerSupportPanel>()!;
        Mediator.Raise(new OpenSupportPanel(PushMode.InFront));
        Run(0.6f);
    }

    CustomDropdown Reason => panel.Object.InChildren<CustomDropdown>()!;

    /// <summary>
    /// The order matters to the tests: 0 is the name, 1 the address and 2 the message.
    /// </summary>
    InputField[] Fields => [.. panel.Object.AllInChildren<InputField>()];

    Button Send => panel.Object.InChildren<FormSheet>()!.Object.AllInChildren<Button>()[^1];

    List<(string Call, string Body)> Tickets => App.BackEnd.Sent.FindAll(sent => sent.Call == Ticket);

    [Fact]
    public void A_message_is_sent_once_and_sent_again_it_is_still_the_same()
    {
        // The first try fails, so the text must stay in the form for a second one.
        App.BackEnd.Fails(Ticket, System.Net.HttpStatusCode.MethodNotAllowed);
        Fill();
        TestInput.Tap(Send);
        // No time passes between the taps, yet only one ticket may go out.
        TestInput.Tap(Send);
        Run(1);
        Assert.Single(Tickets);
        Assert.Equal("Help, please", Fields[2].Text.Trim());
        TestInput.Tap(Scene.FindFirst<FenloLib.NavigationLayer.PopupManager.Implementation.InfoPanelView>()!.Object.InChildren<Button>()!);
        Run(0.6f);

        App.BackEnd.Answers(Ticket, new { ticketId = "t1" });
        TestInput.Tap(Send);
        Run(1);
        var (first, second) = (Read(Tickets[0].Body), Read(Tickets[1].Body));
        // The whole bodies are compared, requestId included, so a repeated message carries the id
        // of its first try.
        Assert.Equal(first, second);
        // The message is the name, a colon and the typed text without its outer spaces.
        Assert.Equal(("REWARDS_ISSUE", "Ann: Help, please", "ann@example.com"), (first["type"], first["message"], first["email"]));
        Assert.False(panel.IsOpen);
        TestInput.Tap(Scene.FindFirst<FenloLib.NavigationLayer.PopupManager.Implementation.ConfirmationPanelView>()!.Object.InChildren<Button>()!);
        Run(0.6f);

        Mediator.Raise(new OpenSupportPanel(PushMode.InFront));
        Run(0.6f);
        AssertEmpty();
        Fill();
        TestInput.Tap(Send);
        Run(1);
        // A message written after a successful one gets an id of its own.
        Assert.NotEqual(first["requestId"], Read(Tickets[2].Body)["requestId"]);

        static Dictionary<string, string> Read(string body) => JsonSerializer.Deserialize<Dictionary<string, string>>(body)!;
    }

    [Theory]
    [InlineData("ann@example", true)]
    [InlineData("", false)]
    public void An_address_is_judged_when_it_is_left(string address, bool isRefused)
    {
        // Fill goes on to the message field after typing the address, and that is how the address
        // field is left. "ann@example" is then refused, while an empty address shows no refusal
        // but still keeps Send off.
        Fill(address);
        Assert.False(Send.Interactable);
        Assert.Equal(isRefused, panel.Object.AllInChildren<FormField>()[1].Refusal is not null);
    }

    [Fact]
    public void The_next_player_finds_the_form_empty()
    {
        Fill();
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        Run(1);
        AssertEmpty();
    }

    [Fact]
    public void The_field_that_is_typed_in_stays_above_the_keyboard()
    {
        var rest = Foot(Fields[2]);
        Input.Keyboard = new(true, 430);
        Fields[2].Focus();
        Run(0.5f);
        // The keyboard is 430 high, so the foot of the message field must rest on it or at most 20
        // above.
        Assert.InRange(Foot(Fields[2]), 430, 450);
        // The first field needs no lifting, so the form must go back to where it was.
        Fields[0].Focus();
        Run(0.5f);
        Assert.Equal(rest, Foot(Fields[2]), 1f);

        static float Foot(InputField field) => field.Transform.ToWorld(new(0, field.Transform.Rect.YMin, 0)).Y;
    }

    void AssertEmpty()
    {
        Assert.All(Fields, field => Assert.Empty(field.Text));
        Assert.Equal(-1, Reason.Selected);
        Assert.False(Send.Interactable);
    }

    void Fill(string address = "ann@example.com")
    {
        TestInput.Tap(Reason.Toggle);
        Run(0.3f);
        TestInput.Tap(Reason.Rows[5].Row);
        Run(0.3f);
        // Zip pairs the fields with the texts by position. The spaces around the message are there
        // to show that they are trimmed on sending.
        foreach (var (field, text) in Fields.Zip(["Ann", address, " Help, please "]))
        {
            TestInput.Tap(field);
            TestInput.Type(text);
            Loop.Step();
        }
    }
}
