namespace Game.Ui;

/// <summary>Moves the knob of a toggle and colours its track.</summary>
public sealed class SwitchMotion : Component
{
    const float Edge = 6;

    SceneObject? spinner;

    public Image Track { get; set; } = null!;
    public Image Knob { get; set; } = null!;

    /// <summary>Cannot be moved until the answer is there; it keeps its place, and the claw turns on its knob.</summary>
    public bool IsBusy
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            var toggle = Object.Get<Toggle>()!;
            toggle.Interactable = !value;
            Track.Sprite = Boxes.Switch(toggle.IsOn, value);
            if (value)
                spinner = Build.Spinner(Knob.Object, 56).At(0, 0, Alignment.MiddleCenter).Object;
            else
                spinner?.Destroy();
        }
    }

    protected override void OnCreate()
    {
        var toggle = Object.Get<Toggle>()!;
        toggle.Shown += on => Show(on, 0.2f);
        Show(toggle.IsOn, 0);
    }

    void Show(bool on, float seconds)
    {
        Track.Sprite = Boxes.Switch(on, IsBusy);
        var knob = Knob.Transform;
        var far = Transform.Rect.Width - knob.Rect.Width - Edge;
        Tween.StopAll(this);
        Tween.Run(knob.AnchoredPosition.X, (on ? far : Edge) + knob.Rect.Width / 2, seconds, x => knob.AnchoredPosition = knob.AnchoredPosition with { X = x },
            new TweenOptions { Target = this, Ease = Ease.InOutSine, RealTime = true });
    }
}
