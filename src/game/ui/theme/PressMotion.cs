namespace Game.Ui;

/// <summary>Makes the plastic of a control sink under the finger and spring back, and go dull when it cannot be pressed.</summary>
public sealed class PressMotion : Component
{
    static readonly Color dull = Color.Hex(0xE4DEFA);

    readonly Dictionary<Label, TextStyle> styles = [];
    Tween? motion;
    float sunk;
    bool isOff, isBusy;
    Tone tone = Tone.Gold;
    SceneObject? spinner;

    public Image Face { get; set; } = null!;

    /// <summary>What stands on the face and moves with it.</summary>
    public RectTransform Content { get; set; } = null!;

    /// <summary>The face in a colour, sunk by some units.</summary>
    public Func<Tone, float, Sprite> Look { get; set; } = null!;

    /// <summary>How far a pressed face sinks.</summary>
    public float Depth { get; set; } = 10;

    public Tone Tone
    {
        get => tone;
        set
        {
            tone = value;
            Show();
        }
    }

    /// <summary>A spinner in place of the words; the width stays.</summary>
    public bool IsBusy
    {
        get => isBusy;
        set
        {
            if (isBusy == value)
                return;
            isBusy = value;
            Content.Object.IsActive = !value;
            if (value)
                spinner = Build.Spinner(Object, Math.Min(96, Transform.Rect.Height * 0.75f)).At(0, 0, Alignment.MiddleCenter).Object;
            else
                spinner?.Destroy();
        }
    }

    protected override void OnCreate()
    {
        Object.Get<Control>()!.StateShown += (state, instant) =>
        {
            var off = state == ControlState.Disabled;
            if (off != isOff)
                SetOff(off);
            Sink(state == ControlState.Pressed ? Depth : 0, instant);
        };
        Show();
    }

    void Sink(float to, bool instant)
    {
        motion?.Stop();
        var options = new TweenOptions { RealTime = true, Owner = this, Ease = to > 0 ? Ease.OutQuad : Ease.OutBack };
        motion = Tween.Run(sunk, to, instant ? 0 : to > 0 ? 0.06f : 0.16f, value =>
        {
            sunk = value;
            Show();
        }, options);
    }

    void Show()
    {
        if (Face is null)
            return;
        // Whole steps of two units: each is painted only once for all buttons of a kind.
        var step = Math.Max(0, MathF.Round(sunk / 2) * 2);
        Face.Sprite = Look(isOff ? Tone.Off : tone, step);
        var light = 1 - 0.08f * step / Depth;
        Face.Tint = new Color(light, light, light);
        foreach (var graphic in Content.Object.AllInChildren<Graphic>())
            graphic.Tint = Face.Tint.WithAlpha(isOff && graphic is Image ? 0.5f : 1);
        Content.AnchoredPosition = new Vector2(0, -step);
    }

    void SetOff(bool off)
    {
        isOff = off;
        foreach (var label in Content.Object.AllInChildren<Label>())
        {
            if (off)
                styles[label] = label.Style;
            label.Style = off ? (label.Style with { ShadowDrop = 0, Fill = null }).Outlined().In(dull) : styles.GetValueOrDefault(label, label.Style);
        }

        Show();
    }
}
