namespace Game.Ui;

/// <summary>Groups the digits of a field while they are typed, as in "+1 (512) 555-0142".</summary>
public sealed class DigitMask
{
    const char Place = '0';

    readonly InputField field;
    readonly string pattern;
    readonly bool leads;

    /// <param name="pattern">Has a 0 for each digit.</param>
    /// <param name="leads">What comes before the next digit is there already, so that one sees what is wanted.</param>
    public DigitMask(InputField field, string pattern, bool leads = false)
    {
        (this.field, this.pattern, this.leads) = (field, pattern, leads);
        field.Keyboard = KeyboardKind.NumberPad;
        field.Changed += _ => Take();
        field.Selected += _ => Show(Digits.Length);
        field.Deselected += _ => Show(Digits.Length);
    }

    public string Digits { get; private set; } = "";

    void Take()
    {
        var typed = field.Text;
        var before = typed[..field.Caret].Count(char.IsAsciiDigit);
        var digits = string.Concat(typed.Where(char.IsAsciiDigit).Take(pattern.Count(mark => mark == Place)));
        // Whoever deletes a sign between the digits means the digit before it.
        if (digits == Digits && before > 0 && typed.Length == Group().Length - 1)
            digits = digits.Remove(--before, 1);
        Digits = digits;
        Show(before);
    }

    /// <param name="before">Digits before the caret.</param>
    void Show(int before)
    {
        var text = Group();
        field.SetSilently(text);
        var caret = 0;
        for (var left = before; left > 0 && caret < text.Length; caret++)
            left -= char.IsAsciiDigit(text[caret]) ? 1 : 0;
        field.Caret = before >= Digits.Length ? text.Length : caret;
    }

    string Group()
    {
        if (Digits.Length == 0 && !(leads && field.IsFocused))
            return "";
        var (text, next) = ("", 0);
        foreach (var mark in pattern)
        {
            if (next == Digits.Length && (mark == Place || !leads))
                break;
            text += mark == Place ? Digits[next++] : mark;
        }

        return text;
    }
}
