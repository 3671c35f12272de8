using System.Numerics;
using Engine;

namespace Game.Theme;

/// <summary>Makes the plastic of a control sink under the finger and spring back, and go dull when it cannot be pressed.</summary>
public sealed class PressMotion : Component
{
    /// <summary>How far a pressed face sinks.</summary>
    const float Depth = 10;

    readonly Dictionary<Label, TextStyle> styles = [];
    Tween? motion;
    float sunk;
    Tone tone = Tone.Gold;

    public Image Face { get; set; } = null!;

    /// <summary>What stands on the face and moves with it.</summary>
    public RectTransform Content { get; set; } = null!;
    public float Corner { get; set; } = 36;
    public float Lip { get; set; } = 14;

    public Tone Tone
    {
        get => tone;
        set
        {
            tone = value;
            Show();
        }
    }

    bool IsOff { get; set; }

    protected override void OnCreate()
    {
        var control = Object.Get<Control>()!;
        control.StateShown += (state, instant) =>
        {
            var off = state == ControlState.Disabled;
            if (off != IsOff) SetOff(off);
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
        if (Face == null) return;
        // Whole steps of two units: each is painted only once for all buttons of a kind.
        var step = Math.Max(0, MathF.Round(sunk / 2) * 2);
        Face.Sprite = Boxes.Plastic(IsOff ? Tone.Off : tone, Corner, Lip, step);
        var light = 1 - 0.08f * step / Depth;
        var shade = new Color(light, light, light);
        Face.Color = shade;
        foreach (var label in Content.Object.AllInChildren<Label>()) label.Color = shade;
        Content.AnchoredPosition = new Vector2(0, -step);
    }

    void SetOff(bool off)
    {
        IsOff = off;
        foreach (var label in Content.Object.AllInChildren<Label>())
        {
            if (off) styles[label] = label.Style;
            label.Style = off ? (label.Style with { ShadowDrop = 0, Fill = null }).Outlined().In(Color.Hex(0xE4DEFA)) : styles.GetValueOrDefault(label, label.Style);
        }

        foreach (var picture in Content.Object.AllInChildren<Image>()) picture.Color = Palette.White.WithAlpha(off ? 0.5f : 1);
    }
}
