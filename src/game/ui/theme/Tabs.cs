namespace Game.Ui;

/// <summary>A row of choices with a lit plate that slides to the chosen one.</summary>
public sealed class Tabs : Component
{
    readonly List<Tab> all = [];

    /// <summary>One choice: its button, its words and the colour of its content.</summary>
    public sealed record Tab(Button Button, Label Text, Tone Tone);

    public IReadOnlyList<Tab> All => all;
    public Image Plate { get; set; } = null!;
    public int Chosen { get; private set; } = -1;

    /// <summary>Only for taps of the player.</summary>
    public Action<int>? Changed { get; set; }

    public void Choose(int index, bool instant = false)
    {
        if (index == Chosen)
            return;
        Chosen = index;
        for (var i = 0; i < all.Count; i++)
            all[i].Text.Style = i == index ? TextStyles.Black(42).Outlined() : TextStyles.Black(42).In(Palette.Idle);
        Plate.Sprite = Boxes.Plate(all[index].Tone, 34);
        var (from, to) = (Plate.Transform.AnchorMin.X, (float)index / all.Count);
        Tween.StopAll(this);
        Tween.Run(from, to, instant ? 0 : 0.3f, x =>
        {
            Plate.Transform.AnchorMin = new Vector2(x, 0);
            Plate.Transform.AnchorMax = new Vector2(x + 1f / all.Count, 1);
        }, new TweenOptions { Target = this, Ease = Ease.OutCubic, RealTime = true });
    }

    internal void Add(Tab tab)
    {
        var index = all.Count;
        all.Add(tab);
        tab.Button.Clicked += () =>
        {
            if (index == Chosen)
                return;
            Choose(index);
            Changed?.Invoke(index);
        };
    }
}
