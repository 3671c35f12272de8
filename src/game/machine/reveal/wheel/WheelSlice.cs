namespace Game.GameFlow.Wheel;

/// <summary>One prize on a wheel.</summary>
public sealed class WheelSlice : Component
{
    Image sector = null!, picture = null!;
    RectTransform label = null!;
    Label value = null!;

    /// <summary>From here the prize flies on.</summary>
    public RectTransform StartPosition => picture.Transform;

    public static WheelSlice Create() => new SceneObject("Slice").Add<WheelSlice>(slice =>
    {
        slice.sector = slice.Object.Add<Image>(image => (image.Sprite, image.Fill, image.TakesTouches) = (Boxes.Flat(Palette.White), Fill.Radial, false));
        slice.label = Build.Group(slice.Object, "Label");
        slice.label.SizeDelta = new(200, 170);
        slice.picture = Build.Picture(slice.label.Object, "cash").At(0, 0, 96, 96, Alignment.UpperCenter);
        slice.value = Build.Text(slice.label.Object, "", TextStyles.Black(56).Outlined()).At(0, 0, 200, 60, Alignment.LowerCenter);
    });

    /// <summary>Takes its place on the wheel; angles count clockwise from the top.</summary>
    /// <param name="part">Its share of the circle.</param>
    /// <param name="labelDistance">From the centre.</param>
    public void Setup(float startAngle, float part, float labelDistance, Color color)
    {
        Transform.FillParent();
        Transform.LocalAngles = new(0, 0, -startAngle);
        (sector.FillAmount, sector.Color) = (part, color);
        var (sin, cos) = MathF.SinCos(part * MathF.PI);
        label.AnchoredPosition = new System.Numerics.Vector2(sin, cos) * labelDistance;
        label.LocalAngles = new(0, 0, -part * 180);
    }

    public void SetupReward(string amount, Sprite? sprite) => (value.Text, picture.Sprite) = (amount, sprite);

    /// <summary>Stands out from the others for a moment.</summary>
    public Task DoPop()
    {
        Transform.SetAsLastSibling();
        return Tween.Sequence(steps => steps
            .Append(() => Transform.ScaleTo(1.1f, 0.4f, new() { Ease = Ease.OutExpo }))
            .Append(() => Transform.ScaleTo(1, 0.1f, new() { Ease = Ease.InExpo }))).End(Object.Destroyed);
    }
}
