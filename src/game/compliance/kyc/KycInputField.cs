namespace Game.Compliance;

/// <summary>A field of the identity check. What the back end has refused stays wrong, and says why, until something else stands there or the player has gone on.</summary>
class KycInputField
{
    readonly Func<string, bool> isRight;
    (string Text, string Reason)? refused;
    string? suggested;

    /// <param name="isRight">Judges the text. Nobody is told off while he is still typing.</param>
    public KycInputField(FormField form, Func<string, bool> isRight)
    {
        (Form, this.isRight) = (form, isRight);
        form.Input.Changed += _ =>
        {
            Judge();
            Changed?.Invoke();
        };
    }

    public event Action? Changed;

    public string Text => Form.Text;

    public bool IsRight => !IsRefused && IsPossible;

    /// <summary>Whatever the back end has said about it.</summary>
    public virtual bool IsPossible => isRight(Text);

    /// <summary>Something else stands there than what was refused.</summary>
    public bool IsMended => refused is not null && IsRight;

    public FormField Form { get; }

    /// <summary>What can be said against the text at once: typing on will not help.</summary>
    protected virtual string? Objection => null;

    bool IsRefused => Text == refused?.Text;

    public void Refuse(string reason)
    {
        refused = (Text, reason);
        Judge();
    }

    public void ForgetRefusal()
    {
        refused = null;
        Judge();
    }

    /// <summary>Takes the place of an earlier suggestion. What the player has typed himself stays.</summary>
    public void Suggest(string? text)
    {
        if (Text.Length > 0 && Text != suggested)
            return;
        Form.Input.Text = text ?? "";
        suggested = Text;
    }

    public virtual void Clear()
    {
        (refused, suggested, Form.Input.Text) = (null, null, "");
        Judge();
    }

    void Judge() => (Form.IsRight, Form.Refusal) = (IsRight && Text.Length > 0, IsRefused ? refused!.Value.Reason : Objection);
}
