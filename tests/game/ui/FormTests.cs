/*
 * Checks the rules for names and addresses, the filtering of typed text, and that a form keeps the
 * focused field in sight. ShowForm builds a scrolling column of fields for the layout tests. Those
 * compare world heights, where larger means further up, after giving the scrolling time to settle.
 */
using Xunit;

namespace Game.Tests.Ui;

public sealed class FormTests : UiTest
{
    /// <summary>
    /// Rule, text and whether it is valid. The line break after "Ann" matters because a .NET
    /// pattern ending in $ would accept it.
    /// </summary>
    public static readonly TheoryData<string, string, bool> Texts = new()
    {
        { "name", "O’Neil-Smith Jr.", true },
        { "name", " J", true },
        { "name", "---", false },
        { "name", "Ann\n", false },
        { "name", new('a', 51), false },
        { "street", "12", true },
        { "street", "#/&", false },
        { "city", "A ", false },
        { "state", "ny", true },
        { "state", "N1", false },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void Names_and_addresses_have_rules(string rule, string text, bool isValid) => Assert.Equal(isValid, (rule switch
    {
        "name" => TextInputRule.PersonName,
        "street" => TextInputRule.StreetName,
        "city" => TextInputRule.City,
        _ => TextInputRule.State,
    }).IsValid(text));

    [Fact]
    public void A_field_with_a_rule_takes_only_what_fits_it()
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        var field = Build.Field(screen, "").TransformToRestrictedText(TextInputRule.PersonName);
        Scene.Add(screen);
        field.Focus();
        // The é becomes e and the curly apostrophe a straight one, while the 7 and the final à are
        // left out.
        TestInput.Type("José7 O’Neilà");
        Loop.Step();
        Assert.Equal("Jose O'Neil", field.Text);
    }

    [Fact]
    public void A_long_form_scrolls_the_field_that_is_typed_in_above_the_keyboard()
    {
        var (column, fields) = ShowForm(7);
        column.Transform.Parent!.Object.Add<KeyboardScrollContentFitter>();
        Run(0.1f);
        // Measured before the keyboard appears, to show at the end that the column gets its old
        // height back.
        var height = column.Transform.Rect.Height;

        // The first field is high enough to stay put. The last one must scroll, and the one above
        // it must then still land in the same band.
        foreach (var (field, scrolls) in new[] { (fields[0], false), (fields[6], true), (fields[5], true) })
        {
            Input.Keyboard = new(true, 430);
            field.Focus();
            Run(0.5f);
            var foot = field.Transform.ToWorld(new(0, field.Transform.Rect.YMin, 0)).Y;
            // The keyboard is 430 high, so a foot between 449 and 600 lies clear of it but not far
            // above.
            Assert.True(scrolls ? foot is > 449 and < 600 : foot > 900, $"{foot}");
        }

        Input.ClearFocus();
        Input.Keyboard = default;
        Run(1);
        Assert.Equal(height, column.Transform.Rect.Height);
    }

    [Fact]
    public void Whoever_goes_on_to_the_next_field_by_key_sees_where_he_types()
    {
        var (_, fields) = ShowForm(20);
        fields[0].Focus();
        foreach (var _ in fields)
        {
            TestInput.Press(Key.Tab);
            Run(1);
            // The last Tab is pressed in the last field, and even then an input field must hold
            // the focus, or the cast fails.
            Assert.InRange(((InputField)Input.Focused!).Transform.ToWorld(Vector3.Zero).Y, 50, Application.ScreenSize.Y - 50);
        }
    }

    (SceneObject Column, InputField[] Fields) ShowForm(int length)
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        var column = Build.ScrollingColumn(screen, default, 0);
        // ToArray builds the fields now, before the screen joins the scene. A lazy sequence would
        // build new ones whenever it was read.
        var fields = Enumerable.Range(0, length).Select(_ => Build.FormField(column, LocKeys.Support.NameTitle, LocKeys.Support.NamePlaceholder).Input).ToArray();
        Scene.Add(screen);
        return (column, fields);
    }
}
