/// <summary>Every kind of field that a form can have, in its states.</summary>
static class Forms
{
    public static void Build(SceneObject page)
    {
        Game.Ui.Build.Backdrop(page);
        var form = Game.Ui.Build.ScrollingColumn(page, new Padding(88, 60, 88, 60), 0);
        var (name, mail, message) = (LocKeys.Support.NameTitle, LocKeys.Support.EmailTitle, LocKeys.Support.MessageTitle);
        Field(name, LocKeys.Support.NamePlaceholder, "");
        // A name that is longer than the field, in the state that marks it as right.
        Field(name, "", "Maximiliane Charlotte von Rosenberg-Lindenau").IsRight = true;
        var date = Field(LocKeys.Kyc.DateBirth, "", "04/17/1994");
        date.AddButton("i-calendar");
        date.IsRight = date.IsRequired = true;
        // Two mail fields with the same text, for a short refusal and a long one.
        var (wrong, unheardOf, typed) = (Field(mail, "", "robin@example"), Field(mail, "", "robin@example"), Field(message, "", "Hello"));
        Game.Ui.Build.Dropdown(form, LocKeys.Request.ReasonTitle, LocKeys.Support.Select, name, mail);
        // Refusals and focus come a tenth of a second after the form is built, so they meet fields
        // that are already on the screen.
        Tween.After(0.1f, () =>
        {
            wrong.Refusal = LocalizationService.Get(LocKeys.Support.EmailInvalid);
            // Long enough to need several lines, which shows whether the form makes room for it.
            unheardOf.Refusal = "There is no such address anywhere, however often we have looked for it in every corner of the world.";
            typed.Input.Focus();
        });

        FormField Field(string caption, string hint, string text)
        {
            // A field without a hint gets its caption as the hint, so the empty texts above do not
            // lead to an empty placeholder.
            var field = Game.Ui.Build.FormField(form, caption, hint.Length > 0 ? hint : caption);
            field.Input.SetSilently(text);
            return field;
        }
    }
}
