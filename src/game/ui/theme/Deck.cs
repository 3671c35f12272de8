/*
 * Shares its width among a row of keys and animates which one stands out. Choose moves every key's
 * Raised towards 0 or 1 in a tween, and Place turns those values into positions and sizes, on each
 * step and after a resize. Keys are added before choosing, as a running tween indexes a snapshot
 * of them.
 */
namespace Game.Ui;

/// <summary>The keys at the foot of the cabinet; the chosen one is higher, wider and lit. What a tap does is up to whoever uses them.</summary>
public sealed class Deck : Component
{
    const float WiderBy = 0.24f, HigherBy = 44;

    readonly List<Key> keys = [];

    public sealed record Key(Button Button, Image Plate, Image Icon, Label Title, Tag Dot)
    {
        /// <summary>0 at rest, 1 chosen, between while it moves.</summary>
        internal float Raised { get; set; }
    }

    public IReadOnlyList<Key> Keys => keys;
    public int Chosen { get; private set; } = -1;

    public void Choose(int index)
    {
        if (index == Chosen)
            return;
        Chosen = index;
        for (var i = 0; i < keys.Count; i++)
        {
            var isOn = i == index;
            keys[i].Title.Style = isOn ? TextStyles.Black(42).Outlined() : TextStyles.Black(34).In(Palette.Idle);
            if (isOn)
                keys[i].Dot.Object.IsActive = false;
            if (isOn)
                keys[i].Button.Transform.SetAsLastSibling();
        }

        // Copied because the tween overwrites Raised; starting from the current values keeps a
        // choice made mid-move from jumping.
        var before = keys.Select(k => k.Raised).ToArray();
        Tween.StopAll(this);
        Tween.Run(0, 1, 0.25f, t =>
        {
            for (var i = 0; i < keys.Count; i++)
                keys[i].Raised = before[i] + ((i == index ? 1 : 0) - before[i]) * t;
            Place();
        }, new TweenOptions { Target = this, Ease = Ease.OutBack, RealTime = true });
    }

    protected override void OnResized() => Place();

    internal void Add(Key key) => keys.Add(key);

    void Place()
    {
        var (room, height) = (Transform.Rect.Width, Transform.Rect.Height);
        // The widths always add up to the room: with five keys, one chosen, 1048 gives 1048 / 5.24
        // = 200, so 248 for the chosen and 200 for the others.
        var unit = room / keys.Sum(k => 1 + WiderBy * k.Raised);
        var x = 0f;
        foreach (var key in keys)
        {
            var raised = key.Raised;
            var width = unit * (1 + WiderBy * raised);
            // Moves up by as much as it grows, so the foot stays put.
            key.Button.At(x, -HigherBy * raised, width, height + HigherBy * raised);
            // OutBack overshoots, so Raised can leave 0 to 1.
            key.Plate.Color = Palette.White.WithAlpha(Math.Clamp(raised, 0, 1));
            var icon = 108 + 40 * raised;
            key.Icon.At(0, 26 - 6 * raised, icon, icon, Alignment.UpperCenter);
            key.Title.At(0, 26 - 6 * raised + icon + 8 - 4 * raised, width - 20, 42, Alignment.UpperCenter);
            x += width;
        }
    }
}
