namespace Game.Ui;

public static partial class Build
{
    /// <summary>Rays around a glow, behind what is won; placed by their middle.</summary>
    public static CanvasGroup Rays(SceneObject parent, float size = 2400, Color? glow = null) => Add<CanvasGroup>(parent, "Rays", group =>
    {
        Add<TurningRays>(group.Object, "Rays").Fill();
        Box(group.Object, Boxes.Glow(glow ?? Color.Hex(0xFFF6B8)), "Glow").At(0, 0, size / 2, size / 2, Alignment.MiddleCenter).TakesTouches = false;
    }).Sized(size, size);

    /// <summary>Paper that is thrown at a happy moment, over everything that its parent shows.</summary>
    public static ParticleSystem Confetti(SceneObject parent) => Add<ParticleSystem>(parent, "Confetti", confetti =>
        confetti.Colors = [Color.Hex(0xFF4FA8), Color.Hex(0x74CCFF), Color.Hex(0x6BE86E), Color.Hex(0xFFE03D), Color.White, Color.Hex(0xFF8A4D)]).Fill();
}
