using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class LabelTests : LoopTest
{
    static readonly TextStyle style = new(FontWeight.Medium, 40, Color.White) { LineHeight = 1 };

    /// <summary>
    /// What is not understood stays as text: an unknown mark, a closing mark that nothing opened, a
    /// colour that cannot be read.
    /// </summary>
    [Theory]
    [InlineData("a <color=#FF000080>b</color> c", "a b c")]
    [InlineData("<u><link=\"x\">a</link></u>", "a")]
    [InlineData("1 < 2 <b>bold</b> </u>", "1 < 2 <b>bold</b> </u>")]
    [InlineData("<color=nothing>a</color>", "<color=nothing>a</color>")]
    public void Known_marks_are_taken_out_and_others_shown(string text, string plain) => Assert.Equal(plain, RichText.Parse(text).Plain);

    [Fact]
    public void Marks_nest_and_a_text_brings_none_in_unless_it_is_asked_to()
    {
        var spans = RichText.Parse("<color=red>a<u>b</color>c").Spans;
        // The end of the colour also ends the underline opened inside it, so "c" has neither.
        Assert.Equal([(0, false), (1, true), (2, false)], spans.Select(s => (s.Start, s.Underlined)));
        Assert.Equal([new Color(1, 0, 0), new Color(1, 0, 0), null], spans.Select(s => s.Color));
        var (plain, rich) = (new SceneObject("Plain").Add<Label>(), new SceneObject("Rich").Add<Label>(label => label.IsRich = true));
        plain.Text = rich.Text = "<u>c</u>";
        // The plain label shows the marks as letters and is therefore wider.
        Assert.True(plain.PreferredSize().X > rich.PreferredSize().X);
    }

    [Fact]
    public void Only_a_link_takes_the_touch()
    {
        var canvas = NewCanvas();
        var below = NewBox(canvas, 0, 0, 600, 100);
        var label = NewLabel(canvas, "read <link=terms>the terms</link> first", 600, 100);
        var tapped = new List<string>();
        label.LinkClicked = tapped.Add;
        // The width of "read th" ends inside "the", so the tap falls on the link. The points
        // checked below lie in "read" and "first", where the touch must go through to the box.
        var start = Pixel(label.PreferredSizeOf("read th"));
        TestInput.Tap(start);
        Assert.Equal(["terms"], tapped);
        Assert.Same(below, Stage.Hit(new Vector2(4, start.Y)));
        Assert.Same(below, Stage.Hit(Pixel(label.PreferredSizeOf("read the terms fi"))));
    }

    [Fact]
    public void A_text_breaks_between_words_and_inside_one_only_when_it_must()
    {
        var label = NewLabel(NewCanvas(), "one two", 100, 300);
        label.Wraps = true;
        var wide = label.PreferredSize();
        Assert.Equal(40, wide.Y);
        // Five units too few for one line push the second word down: 2 x 40 = 80.
        Assert.Equal(80, label.PreferredSize(wide.X - 5).Y);
        Assert.Equal(80, label.PreferredSize(label.PreferredSizeOf("two") + 1).Y);
        // With room for "tw" only, "two" itself has to be broken, which takes more than two lines.
        Assert.True(label.PreferredSize(label.PreferredSizeOf("tw") + 1).Y > 80);
        label.Text = "one\n\ntwo ";
        // The empty line counts as a line, so there are three: 3 x 40 = 120.
        Assert.Equal(120, label.PreferredSize().Y);

        // After a hyphen, but not within a short word.
        label.Text = "mm half-time mm";
        Assert.Equal(80, label.PreferredSize(label.PreferredSizeOf("mm half-") + 1).Y);
        label.Text = "mm Wi-Fi mm";
        // "Wi-" would fit beside "mm", yet the word stays whole and the text takes three lines.
        Assert.Equal(120, label.PreferredSize(label.PreferredSizeOf("mm Wi-") + 1).Y);
    }

    [Fact]
    public void An_underline_ends_with_its_last_word()
    {
        var label = NewLabel(NewCanvas(), "<u>one two</u>", 600, 100);
        Loop.Step();
        var picture = Stage.Picture.Bytes;
        label.Text = "<u>one two </u>";
        Loop.Step();
        Assert.Equal(picture, Stage.Picture.Bytes);
    }

    /// <summary>
    /// At 0.9 of the room the text shrinks from 40 to 36 and fits whole. At 0.5 it stops at 30,
    /// three quarters of its size: it is then cut to the room, or with Overflow runs on to 0.75 of
    /// its full width.
    /// </summary>
    [Theory]
    [InlineData(0.9f, Overflow.Ellipsis, 1)]
    [InlineData(0.5f, Overflow.Ellipsis, 0.5)]
    [InlineData(0.5f, Overflow.Overflow, 0.75)]
    public void A_text_shrinks_first_and_is_cut_only_then(float room, Overflow overflow, double share)
    {
        var label = NewLabel(NewCanvas(), "a rather long text", 100, 100);
        var wanted = label.PreferredSize().X;
        label.Overflow = overflow;
        var shown = label.LaidOut(new Vector2(wanted * room, 100));
        Assert.Equal(share == 1 ? wanted * room : wanted * share, shown.Size.X, wanted * 0.06);
        Assert.Equal(share == 1 ? 36 : 30, shown.LineHeight, 0.5);
    }

    [Fact]
    public void Even_lines_leave_no_word_alone_unless_it_is_a_sentence()
    {
        var label = NewLabel(NewCanvas(), "one two three four five six seven eight", 100, 400);
        label.Wraps = true;
        // A little less room than one line needs leaves a long line and a short one, which even
        // lines should balance.
        var size = new Vector2(label.PreferredSize().X * 0.9f, 400);
        var uneven = label.LaidOut(size);
        label.HasEvenLines = true;
        var even = label.LaidOut(size);
        Assert.Equal((2, 2), (uneven.LineCount, even.LineCount));
        Assert.InRange(even.Size.X, 0, uneven.Size.X * 0.7f);
        label.Text = "One two three four five six seven. Eight!";
        // "Eight!" is a sentence of its own and may stand alone, so the width is that of the usual
        // breaking.
        Assert.Equal(label.PreferredSize(size.X).X, label.LaidOut(size).Size.X, 1f);
    }

    static Label NewLabel(SceneObject parent, string text, float width, float height)
    {
        var place = NewBox(parent, 0, 0, width, height, "Label").Object;
        // The box served only to set the place; the label is to be the graphic there.
        place.Get<Box>()!.Remove();
        return place.Add<Label>(l => (l.Text, l.Style, l.IsRich) = (text, style, true));
    }

    // The window has half as many pixels as the canvas has units.
    static Vector2 Pixel(float x) => new(x / 2, 25);
}

static class LabelMeasures
{
    public static float PreferredSizeOf(this Label label, string text) => new TextLayout(RichText.Parse(text), label.Style, 1, 0, false).Size.X;
}
