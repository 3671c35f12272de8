namespace Game.Ui;

/// <summary>A field of a form under its caption. The reason of a refusal slides out from behind it, and back as soon as the text changes.</summary>
public sealed class FormField : Component
{
    const float SecondLine = 36;

    static readonly TextStyle OneLine = TextStyles.Label with { Size = 33 };

    float roomAtEnd = 38;

    public InputField Input { get; set; } = null!;
    public SceneObject Star { get; set; } = null!;
    public Image Tick { get; set; } = null!;

    /// <summary>Carries the reason; it hangs from the foot of the paper.</summary>
    public Image Tongue { get; set; } = null!;

    public Label Reason { get; set; } = null!;

    /// <summary>Without the blanks around it.</summary>
    public string Text => Input.Text.Trim();

    /// <summary>Says so with a star at the caption.</summary>
    public bool IsRequired { set => Star.IsActive = value; }

    /// <summary>Shows a tick. A text that is not finished is neither right nor refused.</summary>
    public bool IsRight
    {
        get => Tick.Object.IsActive;
        set
        {
            if (IsRight == value)
                return;
            Tick.Object.IsActive = value;
            KeepTextClear();
            Tick.Transform.LocalScale = new(0.6f);
            Tick.Transform.ScaleTo(1, 0.15f, new() { RealTime = true });
        }
    }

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

    /// <summary>A small button at the right end of the paper, such as one that opens a calendar.</summary>
    public Button AddButton(string art)
    {
        roomAtEnd = 126;
        Tick.At(roomAtEnd, 0, Alignment.MiddleRight);
        KeepTextClear();
        return Build.IconButton(Input.Object, art, Tone.Blue, 82, 52).At(22, -4, Alignment.MiddleRight);
    }

    void KeepTextClear() => Input.TextArea.OffsetMax = Input.TextArea.OffsetMax with { X = -roomAtEnd - (IsRight ? Tick.Transform.Rect.Width : 0) };

    // A long reason gets smaller letters, then a second line, for which the fields below make room.
    void Fit(string reason)
    {
        var width = Reason.Transform.Rect.Width;
        (Reason.Text, Reason.Style, Reason.Wraps) = (reason, OneLine, false);
        if (Reason.PreferredSize().X > width)
            (Reason.Style, Reason.Wraps, Reason.HasEvenLines) = (TextStyles.Small, true, true);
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
