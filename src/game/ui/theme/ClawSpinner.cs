namespace Game.Ui;

/// <summary>The claw, opening and closing while it turns: something is on its way.</summary>
public sealed class ClawSpinner : Component
{
    const float TurnSeconds = 1, GripSeconds = 0.5f;

    public Image Picture { get; set; } = null!;

    protected override void OnFrame()
    {
        Transform.LocalAngles = new(0, 0, (float)(-Clock.Now / TurnSeconds * 360 % 360));
        Picture.Sprite = Build.Art((int)(Clock.Now / GripSeconds) % 2 == 0 ? "claw" : "claw-open");
    }
}
