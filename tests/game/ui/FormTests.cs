using Xunit;

namespace Game.Tests.Ui;

public sealed class FormTests : UiTest
{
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
        TestInput.Type("José7 O’Neilà");
        Loop.Step();
        Assert.Equal("Jose O'Neil", field.Text);
    }
}
