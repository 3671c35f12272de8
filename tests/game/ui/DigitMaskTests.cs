/*
 * Types into a masked field and checks the grouped text, the bare digits and the caret. Field
 * builds a focused field with a phone or zip mask. The tests send keys and then step the loop once
 * before they read the result.
 */
using Xunit;

namespace Game.Tests.Ui;

public sealed class DigitMaskTests : UiTest
{
    [Theory]
    [InlineData("phone", "", "+")]
    [InlineData("phone", "1512", "+1 (512) ")]
    [InlineData("phone", "+1 (512) 555-0142 ext. 9", "+1 (512) 555-0142")]
    // What stands between the digits goes with the digit before it.
    [InlineData("phone", "1512\b", "+1 (51")]
    [InlineData("phone", "15125\b\b\b\b\b\b", "+")]
    [InlineData("zip", "73301", "73301")]
    [InlineData("zip", "733011\b", "73301")]
    [InlineData("zip", "73301-12345", "73301-1234")]
    public void Digits_are_grouped_while_they_are_typed(string kind, string typed, string shown)
    {
        var (field, _) = Field(kind);
        // Each \b becomes a Backspace between two pieces. Six of them after five digits press once
        // more than there is to delete, and the "+" must survive.
        foreach (var piece in typed.Split('\b').Select((text, i) => (text, i)))
        {
            if (piece.i > 0)
                TestInput.Press(Key.Backspace);
            TestInput.Type(piece.text);
        }

        Loop.Step();
        Assert.Equal((shown, shown.Length), (field.Text, field.Caret));
    }

    [Fact]
    public void A_digit_can_be_changed_in_the_middle()
    {
        var (field, mask) = Field("phone");
        TestInput.Type("15125550142");
        Loop.Step();
        // The caret stands at 9, behind the bracket and space. Backspace still removes the digit
        // 2, and the caret goes to 6.
        field.Caret = "+1 (512) ".Length;
        TestInput.Press(Key.Backspace);
        Loop.Step();
        Assert.Equal(("1515550142", "+1 (51".Length), (mask.Digits, field.Caret));
        TestInput.Type("3");
        Loop.Step();
        Assert.Equal("+1 (513) 555-0142", field.Text);
    }

    (InputField Field, DigitMask Mask) Field(string kind)
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        var field = Build.Field(screen, "");
        // With leads, separators appear before the next digit is typed: 1512 gives "+1 (512) ",
        // while the zip 73301 shows no dash yet.
        var mask = kind == "phone" ? new DigitMask(field, "+0 (000) 000-0000", leads: true) : new DigitMask(field, "00000-0000");
        Scene.Add(screen);
        field.Focus();
        return (field, mask);
    }
}
