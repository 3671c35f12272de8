namespace Game.Ui;

/// <summary>A field of a form under its caption. The reason of a refusal slides out from behind it, and back as soon as the text changes.</summary>
public sealed class FormField : Component
{
    const float SecondLine = 36;

    static readonly TextStyle OneLine = TextStyles.Label with { Size = 33 };

    public InputField Input { get; set; } = null!;
    public Label Caption { get; set; } = null!;

    /// <summary>Carries the reason; it hangs from the foot of the paper.</summary>
    public Image Tongue { get; set; } = null!;

    public Label Reason { get; set; } = null!;

    /// <summary>Without the blanks around it.</summary>
    public string Text => Input.Text.Trim();

    /// <summary>Null when there is nothing to say against the text.</summary>
    public string? Refusal
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Input.Object.Get<FieldLook>()!.IsWrong = value is not null;
            if (value is not null)
                Fit(value);
            Slide(value is not null);
        }
    }

    protected override void OnCreate() => Input.Changed += _ => Refusal = null;

    // A long reason gets smaller letters, then a second line, for which the fields below make room.
    void Fit(string reason)
    {
        var width = Reason.Transform.Rect.Width;
        (Reason.Text, Reason.Style, Reason.Wraps) = (reason, OneLine, false);
        if (Reason.PreferredSize().X > width)
            (Reason.Style, Reason.Wraps) = (TextStyles.Small, true);
        var extra = Reason.PreferredSize(width).Y > TextStyles.Small.Size * 2 ? SecondLine : 0;
        Tongue.Transform.SizeDelta = Tongue.Transform.SizeDelta with { Y = Build.TongueHeight + extra };
        Object.Get<LayoutElement>()!.PreferredSize = new(-1, Build.FormFieldHeight(Input.Transform.Rect.Height) + extra);
    }

    void Slide(bool isOut)
    {
        var tongue = Tongue.Transform;
        Tween.StopAll(tongue);
        Tongue.Object.IsActive = true;
        var foot = Input.Transform.AnchoredPosition.Y - Input.Transform.Rect.Height / 2;
        if (isOut)
            tongue.MoveYTo(foot + Build.TongueOverlap, 0.2f, new() { Ease = Ease.OutBack, RealTime = true });
        else
            tongue.MoveYTo(foot + tongue.Rect.Height, 0.12f, new() { RealTime = true, Completed = () => Tongue.Object.IsActive = false });
    }
}
