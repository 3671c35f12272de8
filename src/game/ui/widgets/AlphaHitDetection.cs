namespace Game.Ui;

/// <summary>Lets touches fall through where the image on its object is transparent: beside a round button lies something else.</summary>
public sealed class AlphaHitDetection : Component
{
    /// <summary>The least alpha that takes a touch.</summary>
    public float Threshold { get; set; } = 0.7f;

    protected override void OnEnable() => Object.Get<Image>()!.MinTouchAlpha = Threshold;
}
