namespace Game.MainMenu;

/// <summary>The way into a journey, on the journey panel.</summary>
public abstract class AJourneyButton : Component
{
    public event Action? OnPressed;

    /// <summary>Set by the layout.</summary>
    protected Button MyButton { get; set; } = null!;

    /// <summary>Calls for attention.</summary>
    protected SceneObject Mark { get; set; } = null!;

    public void ActivateAttentionIcon(bool enable) => Mark.IsActive = enable;

    protected override void OnCreate() => MyButton.Clicked += () => OnPressed?.Invoke();
}
