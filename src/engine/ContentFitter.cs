namespace Engine;

/// <summary>Gives its rectangle the size that its content would like.</summary>
public class ContentFitter : Component
{
    public Axes Fits { get; set; } = Axes.Both;

    protected internal virtual void FitWidth() => Transform.SetSize(Axis.Horizontal, Layout.Preferred(Transform, Axis.Horizontal));

    protected internal virtual void FitHeight() => Transform.SetSize(Axis.Vertical, Layout.Preferred(Transform, Axis.Vertical));
}
