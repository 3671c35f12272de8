/*
 * Drives an InputField with simulated taps, keys and typing, and checks its text, caret, focus and
 * callbacks. The constructor builds a fresh field for each test and has its callbacks write into
 * one list, so that their order can be checked too. Most input goes through Do, which runs one
 * frame after each action.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class InputFieldTests : LoopTest
{
    readonly InputField field;
    readonly List<string> events = [];

    public InputFieldTests()
    {
        field = NewField(NewCanvas(), 0);
        field.Changed = text => events.Add($"changed {text}");
        field.Selected = _ => events.Add("selected");
        field.EditEnded = text => events.Add($"ended {text}");
        field.Submitted = text => events.Add($"submitted {text}");
    }

    [Fact]
    public void Typing_erasing_and_pasting_go_where_the_caret_is()
    {
        TestInput.Tap(field);
        Do(() => TestInput.Type("acd"));
        // Home and Right put the caret at 1 in "acd", so the "b" lands between "a" and "c" and the
        // caret ends at 2.
        Do(() => TestInput.Press(Key.Home), () => TestInput.Press(Key.Right), () => TestInput.Type("b"));
        Assert.Equal(("abcd", 2), (field.Text, field.Caret));
        // Shift and End select "cd" from the caret on; cutting leaves "ab" and keeps "cd" for the
        // paste below.
        Do(() => TestInput.Press(Key.End, shift: true), () => TestInput.Press(Key.X, control: true));
        Assert.Equal("ab", field.Text);
        // The paste at the beginning gives "cdab" with the caret at 2, then Backspace takes the
        // "d".
        Do(() => TestInput.Press(Key.Home), () => TestInput.Press(Key.V, control: true), () => TestInput.Press(Key.Backspace));
        Assert.Equal(("cab", 1), (field.Text, field.Caret));
        Do(() => TestInput.Press(Key.Return));
        Assert.False(field.IsFocused);
        Assert.Equal(["selected", "changed acd", "changed abcd", "changed ab", "changed cdab", "changed cab", "submitted cab", "ended cab"], events);
    }

    /// <summary>
    /// A minus counts only in front, and an address keeps one @ and no doubled dot. Line breaks and
    /// tabs are dropped without using up the limit. The emoji is two chars long, so after "a" a
    /// limit of 2 has no room for it and it is left out whole.
    /// </summary>
    [Theory]
    [InlineData(CharacterCheck.Integer, 0, "-1a2-3", "-123")]
    [InlineData(CharacterCheck.EmailAddress, 0, "a..b @c@d.e", "a.b@cd.e")]
    [InlineData(CharacterCheck.None, 3, "a\nb\tcd", "abc")]
    [InlineData(CharacterCheck.None, 2, "a😀", "a")]
    public void Only_what_is_allowed_gets_in(CharacterCheck check, int limit, string typed, string expected)
    {
        (field.Check, field.Limit) = (check, limit);
        TestInput.Tap(field);
        Do(() => TestInput.Type(typed));
        Assert.Equal(expected, field.Text);
    }

    /// <summary>
    /// These are 2, 7 and 2 chars long, yet each is one sign to the reader.
    /// </summary>
    [Theory]
    [InlineData("😀")]
    [InlineData("👩🏽‍🚀")]
    [InlineData("e\u0301")]
    public void A_sign_of_several_characters_is_never_taken_apart(string sign)
    {
        TestInput.Tap(field);
        Do(() => TestInput.Type($"a{sign}b"), () => TestInput.Press(Key.Left), () => TestInput.Press(Key.Left));
        Assert.Equal(1, field.Caret);
        Do(() => TestInput.Press(Key.Right));
        Assert.Equal(1 + sign.Length, field.Caret);
        // Wherever the tap falls, the caret may stand only before or after a whole sign: for the
        // one of 7 chars at 0, 1, 8 or 9.
        for (var x = 0; x < 60; x++)
        {
            TestInput.Tap(new Vector2(x, 25));
            Assert.Contains(field.Caret, new[] { 0, 1, 1 + sign.Length, 2 + sign.Length });
        }

        field.Caret = 1 + sign.Length;
        Do(() => TestInput.Press(Key.Backspace));
        Assert.Equal("ab", field.Text);
    }

    [Fact]
    public void A_check_that_fails_costs_the_typed_text_and_nothing_else()
    {
        TestInput.Tap(field);
        field.Validator = (_, _, _) => throw new FormatException();
        Do(() => TestInput.Type("a"));
        field.Validator = null;
        // No new tap is needed: the failure has not cost the field its focus.
        Do(() => TestInput.Type("b"));
        Assert.Equal("b", field.Text);
        Assert.Single(Failures);
    }

    [Fact]
    public void A_mask_may_rewrite_the_text_while_it_changes()
    {
        field.Validator = (_, _, typed) => char.IsDigit(typed) ? typed : '\0';
        field.Changed = text =>
        {
            // The third digit makes "123" into "12-3". The fourth gives "12-34", which loses its
            // dash and gets it back in the same place. The "x" never arrives, as the validator
            // turns it into '\0'.
            field.SetSilently(text.Length > 2 ? $"{text.Replace("-", "")[..2]}-{text.Replace("-", "")[2..]}" : text);
            field.Caret = field.Text.Length;
        };
        TestInput.Tap(field);
        foreach (var digit in "12x34")
            Do(() => TestInput.Type(digit.ToString()));
        Assert.Equal(("12-34", 5), (field.Text, field.Caret));
    }

    [Fact]
    public void Focus_waits_for_the_panel_to_be_shown_and_tab_goes_on()
    {
        var panel = new SceneObject("Panel", NewCanvas(10)) { IsActive = false };
        var (first, second) = (NewField(panel, 0), NewField(panel, 200));
        // The panel is still hidden, so the wish for focus has to be kept until a frame finds it
        // shown.
        first.Focus();
        Loop.Step();
        Assert.False(first.IsFocused);
        panel.IsActive = true;
        Loop.Step();
        Assert.True(first.IsFocused);
        Do(() => TestInput.Press(Key.Tab));
        Assert.True(second.IsFocused && !first.IsFocused);
        // Hiding the panel takes the focus away at once, without a frame in between.
        panel.IsActive = false;
        Assert.Null(Input.Focused);
    }

    [Fact]
    public void A_long_text_scrolls_with_the_caret_and_shows_its_beginning_at_rest()
    {
        TestInput.Tap(field);
        Do(() => TestInput.Type(new string('W', 60)));
        Assert.True(field.TextLabel.Transform.AnchoredPosition.X < -500);
        Do(() => TestInput.Press(Key.Home));
        Assert.Equal(0, field.TextLabel.Transform.AnchoredPosition.X);
        // End scrolls the text away again, so the 0 below can only come from losing the focus.
        Do(() => TestInput.Press(Key.End), field.Unfocus);
        Assert.Equal(0, field.TextLabel.Transform.AnchoredPosition.X);
    }

    static InputField NewField(SceneObject parent, float y)
    {
        var box = NewBox(parent, 0, y, 400, 100);
        return box.Object.Add<InputField>();
    }

    static void Do(params Action[] actions)
    {
        foreach (var action in actions)
        {
            action();
            Loop.Step();
        }
    }
}
