/*
 * Checks that each request to open the register-before-deposit panel gets exactly one call of its
 * callback, with False when the guest does not link, even if a newer request overtakes it.
 */
using Xunit;

namespace Game.Tests.Session;

public sealed class DepositGateTests : AppTest
{
    [Fact]
    public void Whoever_asks_a_guest_to_link_an_account_gets_one_answer()
    {
        var answers = new List<string>();
        Ask("first");
        Run(0.6f);
        Ask("second");
        Assert.Equal(["first False"], answers);

        // Asked again while it closes: that is no answer to the new question.
        var panel = Scene.FindFirst<RegisterBeforeDepositPanel>()!;
        panel.Close();
        Run(0.1f);
        Ask("third");
        Run(1);
        Assert.Equal(["first False", "second False"], answers);
        panel.Close();
        Run(1);
        // Close and logout could both answer the third question; comparing the whole list shows
        // that only one did.
        Mediator.Raise(new UserLoggedOut());
        Assert.Equal(["first False", "second False", "third False"], answers);

        void Ask(string who) => Mediator.Raise(new OpenRegisterBeforeDepositPanel(PushMode.InFront, linked => answers.Add($"{who} {linked}")));
    }
}
