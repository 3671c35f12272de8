namespace Game.Ui;

/// <summary>A tooltip that pops up and goes with the next touch outside. It stands active in its layout and hides itself when it is created.</summary>
public class BubbleBoxItem : Component
{
    static readonly Ease Pop = Ease.OutBackBy(1.1f);

    // Only once it stands: the touch that opened it is no touch outside.
    bool isBoxOpen;

    /// <summary>Come and go with the bubble, but a touch on them closes it.</summary>
    public IReadOnlyList<RectTransform> AdditionalTargets { get; set; } = [];

    /// <summary>Touches don't close it: somebody is explaining it.</summary>
    public bool IsHeld { get; set; }

    public void OpenBubble()
    {
        Open(Transform, () => isBoxOpen = true);
        foreach (var target in AdditionalTargets)
            Open(target, null);
    }

    public void CloseBubble()
    {
        isBoxOpen = false;
        foreach (var target in AdditionalTargets.Append(Transform))
        {
            Tween.StopAll(target);
            target.ScaleTo(0, 0.2f, new() { Completed = () => target.Object.IsActive = false });
        }
    }

    protected override void OnCreate()
    {
        foreach (var target in AdditionalTargets.Append(Transform))
            target.Object.IsActive = false;
    }

    protected override void OnFrame()
    {
        if (isBoxOpen && !IsHeld && (Input.IsDown || Input.WentDown) && !Transform.Contains(Input.Position))
            CloseBubble();
    }

    static void Open(RectTransform target, Action? completed)
    {
        Tween.StopAll(target);
        target.LocalScale = Vector3.Zero;
        target.Object.IsActive = true;
        target.ScaleTo(1, 0.3f, new() { Ease = Pop, Completed = completed });
    }
}
