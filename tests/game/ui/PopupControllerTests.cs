/*
 * Checks the dialogs that PopupController shows: questions, confirmations and infos, and above all
 * that whoever waits for one gets released. Each test asks through the controller, lets time run
 * until the panel takes taps, taps a button or closes the panel in another way, and reads the
 * task. The three panels are shared by all requests within a test, so a new request of the same
 * kind takes over the panel of the former one. Closing needs time of its own, but a tap completes
 * the answer at once.
 */
using Xunit;

namespace Game.Tests.Ui;

public class PopupControllerTests : UiTest
{
    readonly InfoPanelView info;
    readonly QuestionPanelView question;
    readonly ConfirmationPanelView confirmation;
    readonly PopupController dialogs;

    public PopupControllerTests()
    {
        (info, question, confirmation) = (Add(InfoPanelView.Create()), Add(QuestionPanelView.Create()), Add(ConfirmationPanelView.Create()));
        dialogs = new PopupController(info, question, confirmation, Stack);
    }

    /// <summary>
    /// Each text holds a button's caption and, at its end, whether it is gold. "no on gold" expects
    /// the caption "no", the gold tone and the answer false.
    /// </summary>
    [Theory]
    [InlineData(true, true, "yes on gold", "no")]
    [InlineData(true, false, "no", "yes on gold")]
    [InlineData(false, true, "yes", "no on gold")]
    [InlineData(false, false, "no on gold", "yes")]
    public void Gold_marks_the_recommended_answer_on_either_side(bool highlightYes, bool yesIsLeft, string left, string right)
    {
        // A tap ends the question, so it is asked once for each side.
        foreach (var (side, words) in new[] { (0, left), (1, right) })
        {
            var answer = Ask(highlightYes, yesIsLeft);
            // The close button has no label and is left out. Sorting by position finds the left
            // and right button whatever their order in the scene.
            var buttons = question.Object.AllInChildren<Button>().Where(b => b.Object.InChildren<Label>() is not null)
                .OrderBy(b => b.Transform.Position.X).ToArray();
            Assert.Equal(words.Split(' ')[0], buttons[side].Object.InChildren<Label>()!.Text);
            Assert.Equal(words.EndsWith("gold"), buttons[side].Object.Get<PressMotion>()!.Tone == Tone.Gold);
            TestInput.Tap(buttons[side]);
            Assert.Equal(words.StartsWith("yes"), Answered(answer));
            Run(0.5f);
        }
    }

    [Fact]
    public void The_close_buttons_say_no()
    {
        var answer = Ask();
        // Null finds the button without a label, which is the close button.
        Tap(question, null);
        Assert.False(Answered(answer));

        answer = dialogs.ShowConfirmation("title", "text", "confirm");
        Run(0.6f);
        Tap(confirmation, null);
        Assert.False(Answered(answer));
        Run(0.5f);

        answer = dialogs.ShowConfirmation("title", "text", "confirm");
        Run(0.6f);
        Tap(confirmation, "confirm");
        Assert.True(Answered(answer));
    }

    [Fact]
    public void The_second_half_of_a_double_tap_is_no_answer()
    {
        var answer = dialogs.ShowQuestion("title", "text", "yes", "no", highlightYes: true, yesIsLeft: true);
        // The panel ignores taps for about its first half second: one after 0.45 seconds does
        // nothing, one 0.1 seconds later counts. The other tests run 0.6 seconds before they tap
        // for this reason.
        Run(0.45f);
        Tap(question, "yes");
        Run(0.1f);
        Assert.False(answer.IsCompleted);
        Tap(question, "yes");
        Assert.True(Answered(answer));
    }

    [Fact]
    public void Whoever_is_answered_can_ask_again_at_once()
    {
        var answers = new List<bool>();
        // The loop asks again as soon as its await returns and does not wait for the panel to
        // close. Each round must therefore find the panel open again, and only after the third
        // answer may it go away.
        AskThrice().Forget();
        for (var round = 0; round < 3; round++)
        {
            Run(0.6f);
            Assert.True(question.IsOpen);
            Tap(question, "yes");
        }
        Assert.Equal([true, true, true], answers);
        Run(0.5f);
        Assert.False(question.Object.IsActive);

        async Task AskThrice()
        {
            for (var i = 0; i < 3; i++)
                answers.Add(await dialogs.ShowQuestion("title", "text", "yes", "no", highlightYes: true, yesIsLeft: true));
        }
    }

    [Fact]
    public void One_that_was_left_open_under_another_screen_is_asked_again_above_it()
    {
        var first = Ask();
        var screen = Add(PlainPopup.Build(PopupKind.Page));
        _ = Stack.PushAsync(screen, PushMode.InFront, instant: true);
        // The question panel is still open, but under the page. Asking again answers the first
        // with no and must lift the panel above the page, or the tap below could not reach it.
        var second = Ask();
        Assert.False(Answered(first));
        Tap(question, "yes");
        Assert.True(Answered(second));
        Run(0.5f);
        Assert.Equal((true, false), (screen.IsOpen, question.IsOpen));
    }

    [Fact]
    public void A_question_goes_with_what_it_was_about_and_nobody_elses_does()
    {
        using var match = new CancellationTokenSource();
        var leave = dialogs.ShowQuestion("title", "leave?", "yes", "no", highlightYes: true, yesIsLeft: true, match.Token);
        var read = dialogs.ShowInfoAndWait("no picture", null, null, match.Token);
        // This info takes the panel over from "no picture" and has no token. Cancelling the match
        // therefore closes the question and leaves the info panel open, while the wait for the
        // replaced info is over.
        _ = dialogs.ShowInfo("something else", null, null);
        Run(0.6f);
        match.Cancel();
        Run(0.6f);
        Assert.False(Answered(leave));
        Assert.True(read.IsCompletedSuccessfully);
        Assert.Equal((false, true), (question.IsOpen, info.IsOpen));
    }

    [Fact]
    public void A_replaced_question_is_answered_with_no()
    {
        // The first is answered by the arrival of the second, without a tap, so no caller is left
        // waiting for a panel that now shows other words.
        var (first, second) = (Ask(), Ask());
        Assert.False(Answered(first));
        Assert.False(second.IsCompleted);
        Tap(question, "yes");
        Assert.True(Answered(second));
    }

    [Fact]
    public void Dialogs_closed_by_something_else_release_whoever_waits()
    {
        var answer = Ask();
        var read = dialogs.ShowInfoAndWait("text", null, null);
        Run(0.6f);
        Assert.False(answer.IsCompleted || read.IsCompleted);
        // Going back closes the info, which was opened last, and then the question. Neither was
        // tapped: the question counts as no, and the info simply as read.
        _ = Stack.OnBackPressed();
        _ = Stack.OnBackPressed();
        Run(0.5f);
        Assert.False(Answered(answer));
        Assert.True(read.IsCompletedSuccessfully);
    }

    [Fact]
    public void An_info_stands_until_it_is_read()
    {
        Mediator.Raise(new ShowInfoExternal("first"));
        Mediator.Raise(new ShowInfoExternal("second", "", "ok"));
        Run(0.6f);
        // The second message has replaced the first. Its empty title stays an empty label, whereas
        // the nulls passed below leave no label without text.
        Assert.Equal(["", "second", "ok"], info.Object.AllInChildren<Label>().Select(label => label.Text));

        var read = dialogs.ShowInfoAndWait("third", null, null);
        Assert.DoesNotContain(info.Object.AllInChildren<Label>(), label => label.Text.Length == 0);
        Run(0.6f);
        Assert.False(read.IsCompleted);
        TestInput.Tap(info.Object.InChildren<Button>()!);
        Assert.True(read.IsCompletedSuccessfully);
        Run(0.5f);
        Assert.False(info.Object.IsActive);
    }

    [Fact]
    public void Long_messages_scroll_and_short_ones_do_not()
    {
        // Height follows the text between 284 and 500, and only what needs more than 500 scrolls.
        // The order of the rows matters: a short message after a long one shows that the panel,
        // which is used again, gets its size and scrolling set back.
        foreach (var (words, height, scrolls) in new[] { (36, 429, false), (1, 284, false), (400, 500, true), (2, 284, false) })
        {
            _ = dialogs.ShowInfo(string.Join(' ', Enumerable.Repeat("word", words)), null, null);
            Run(0.6f);
            var scroll = info.Object.InChildren<ScrollView>()!;
            Assert.Equal(scrolls, scroll.Vertical);
            Assert.Equal(height, scroll.Transform.Rect.Height);
            // 1 is the top of the text, so a message starts at its beginning even if the one
            // before was scrollable.
            Assert.Equal(1, scroll.Position.Y);
            _ = Stack.OnBackPressed();
            Run(0.5f);
        }
    }

    [Fact]
    public void A_tap_on_a_marked_word_copies_it()
    {
        // Emptied first, so that an earlier copy cannot make the test pass. The link's id carries
        // the words to copy after "copy:".
        Application.Clipboard = "";
        _ = dialogs.ShowInfo("<u><link=\"copy:p-42\">p-42</link></u>", null, null);
        Run(0.6f);
        TestInput.Tap(info.Object.AllInChildren<Label>().Single(label => label.Text.Contains("p-42")));
        Assert.Equal("p-42", Application.Clipboard);
    }

    /// <summary>
    /// Runs long enough for the panel to open and to accept taps, so callers may tap right away.
    /// </summary>
    Task<bool> Ask(bool highlightYes = true, bool yesIsLeft = true)
    {
        var answer = dialogs.ShowQuestion("title", "text", "yes", "no", highlightYes, yesIsLeft);
        Run(0.6f);
        return answer;
    }

    /// <summary>The button with these words, or the one without any.</summary>
    static void Tap(Component view, string? words) =>
        TestInput.Tap(view.Object.AllInChildren<Button>().Single(button => button.Object.InChildren<Label>()?.Text == words));

    /// <summary>
    /// Completion is asserted first because reading Result of an unfinished task would block the
    /// test forever.
    /// </summary>
    static bool Answered(Task<bool> answer)
    {
        Assert.True(answer.IsCompletedSuccessfully);
        return answer.Result;
    }
}
