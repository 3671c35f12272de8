namespace Game.Compliance;

/// <summary>A field of the identity check. What the back end has refused stays wrong until something else stands there.</summary>
class KycInputField
{
    readonly Func<string, bool> isRight;
    string? refused;

    /// <param name="isRight">Judges the text. Nobody is told off while he is still typing.</param>
    public KycInputField(FormField form, Func<string, bool> isRight)
    {
        (Form, this.isRight) = (form, isRight);
        form.Input.Changed += _ =>
        {
            form.IsRight = IsRight && Text.Length > 0;
            Changed?.Invoke();
        };
    }

    public event Action? Changed;

    public string Text => Form.Text;

    public virtual bool IsRight => Text != refused && isRight(Text);

    public FormField Form { get; }

    public void Refuse(string reason) => (refused, Form.IsRight, Form.Refusal) = (Text, false, reason);

    /// <summary>What the player has typed himself stays.</summary>
    public void Suggest(string? text)
    {
        if (Text.Length == 0)
            Form.Input.Text = text ?? "";
    }

    public virtual void Clear() => (refused, Form.Input.Text, Form.Refusal) = (null, "", null);
}
