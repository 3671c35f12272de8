namespace Game.GameFlow.Wheel;

/// <summary>A wheel of prizes in its ring, with the pointer at the top.</summary>
public sealed class WheelView : Component
{
    // A part of the wheel's width.
    const float RingWidth = 1 / 15f;

    static readonly Template<WheelSlice> sliceTemplate = new("Slice", WheelSlice.Create);

    readonly List<WheelSlice> slices = [];
    RectTransform root = null!;
    float angle;

    /// <summary>How far the wheel has turned since it was made, in degrees against the clock.</summary>
    public float CurrentZ
    {
        get => angle;
        set
        {
            angle = value;
            root.LocalAngles = new(0, 0, value);
        }
    }

    public float Radius => root.Rect.Width / 2;

    public static WheelView Create(SceneObject parent) => Build.Group(parent, "Wheel").Object.Add<WheelView>(wheel =>
    {
        wheel.Sized(900, 900);
        wheel.root = Build.Group(wheel.Object, "Slices").Object.Add<CanvasGroup>().Fill().Transform;
        (wheel.root.AnchorMin, wheel.root.AnchorMax) = (new(RingWidth), new(1 - RingWidth));
        Build.Picture(wheel.Object, "wheel-ring").Fill();
        Build.Picture(wheel.Object, "wheel-pointer").At(0, -96, 210, 210, Alignment.UpperCenter);
    });

    public WheelSlice CreateSlice()
    {
        var slice = PoolManager.InstantiatePooledObject(sliceTemplate, root);
        slices.Add(slice);
        return slice;
    }

    public void Return(WheelSlice slice)
    {
        slices.Remove(slice);
        PoolManager.Return(slice);
    }

    public void Clear()
    {
        slices.ForEach(PoolManager.Return);
        slices.Clear();
    }
}
