/*
 * Keeps one chosen index and draws both the closed field and the rows from it. A click on the
 * field opens or closes the list, which folds by scaling its height between 0 and 1. A click on a
 * row stores its index, closes the list and only then raises the event. The parts and rows must be
 * assigned before OnCreate, which hooks up their clicks.
 */
namespace Game.Ui;

/// <summary>A field with a list to choose from. The list opens over the fields below, and goes with a touch outside.</summary>
public sealed class CustomDropdown : Component
{
    const float Seconds = 0.2f;

    string hint = "";
    int selected = -1;

    /// <summary>
    /// Raised by a click on a row, even the one already chosen, but not when code sets Selected.
    /// </summary>
    public event Action? Chosen;

    public Button Toggle { get; set; } = null!;
    public Image Paper { get; set; } = null!;
    public Label Choice { get; set; } = null!;
    public RectTransform Arrow { get; set; } = null!;

    /// <summary>Its upper edge stays where it is.</summary>
    public RectTransform List { get; set; } = null!;

    /// <summary>
    /// Assigning it repaints nothing, so Hint or Selected has to be set afterwards.
    /// </summary>
    public IReadOnlyList<(Button Row, Image Ground, Label Text, string Key)> Rows { get; set; } = [];

    /// <summary>The key of what stands there before a choice.</summary>
    public string Hint
    {
        set
        {
            hint = value;
            Show();
        }
    }

    /// <summary>-1 when nothing is chosen.</summary>
    public int Selected
    {
        get => selected;
        set
        {
            // Has to be below Rows.Count, since Show looks up the key with it; any negative value
            // brings the hint back.
            selected = value;
            Show();
        }
    }

    public bool IsOpen { get; private set; }

    public void Open()
    {
        if (IsOpen)
            return;
        // Set before Move, which reads it for the look of the paper and the turn of the arrow.
        IsOpen = true;
        List.Object.Get<Canvas>()!.Order = Object.InParents<Canvas>()!.Root.Order + 5;
        List.Object.IsActive = true;
        Move(1, new() { Ease = Ease.OutBack, RealTime = true });
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Move(0, new() { Ease = Ease.InCubic, RealTime = true, Completed = () => List.Object.IsActive = false });
    }

    protected override void OnCreate()
    {
        List.LocalScale = new(1, 0, 1);
        List.Object.IsActive = false;
        Toggle.Clicked += () => (IsOpen ? (Action)Close : Open)();
        for (var i = 0; i < Rows.Count; i++)
        {
            // A copy for each row: the handlers would otherwise share i, which equals Rows.Count
            // once the loop ends.
            var index = i;
            Rows[i].Row.Clicked += () =>
            {
                Selected = index;
                Close();
                Chosen?.Invoke();
            };
        }
    }

    protected override void OnFrame()
    {
        // The field itself is left out, because its own click closes the list; closing here first
        // would make that click open it again.
        if (IsOpen && Input.WentDown && !List.Contains(Input.Position) && !Toggle.Transform.Contains(Input.Position))
            Close();
    }

    void Move(float height, TweenOptions options)
    {
        Paper.Sprite = Boxes.Field(IsOpen, isWrong: false);
        Tween.StopAll(List);
        Tween.StopAll(Arrow);
        List.ScaleTo(new Vector2(1, height), Seconds, options);
        Arrow.TurnTo(IsOpen ? 180 : 0, Seconds, new() { RealTime = true });
    }

    void Show()
    {
        Choice.Says(selected < 0 ? hint : Rows[selected].Key);
        Choice.Style = Choice.Style.In(selected < 0 ? Palette.Hint : Palette.Ink);
        foreach (var (i, (_, ground, text, _)) in Rows.Index())
        {
            ground.Sprite = Boxes.Option(i == selected);
            text.Style = text.Style.In(i == selected ? Palette.White : Palette.Ink);
        }
    }
}
