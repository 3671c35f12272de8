namespace Game.Tools;

/// <summary>Shows and hides the statistics: green while they can be opened, red while they can be closed.</summary>
public sealed class OpenStatsButton : Component
{
    static readonly Color canOpenColor = new(0, 1, 0), canCloseColor = new(1, 0, 0);

    FrameStats? stats;

    protected override void OnCreate()
    {
        Object.Get<Image>()!.Color = canOpenColor;
        Object.Get<Button>()!.Clicked = SwitchStats;
    }

    void SwitchStats()
    {
        stats?.Object.Destroy();
        stats = stats is null ? FrameStats.Create() : null;
        Object.Get<Image>()!.Color = stats is null ? canOpenColor : canCloseColor;
    }
}
