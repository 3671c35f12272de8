namespace Game.Tools;

/// <summary>A wheel whose slices repeat without end. Only those near the pointer exist; they come and go as it turns.</summary>
public sealed class HalfWheelController(WheelView view)
{
    readonly Dictionary<int, WheelSlice> activeSlices = [];
    WheelSettings settings;
    Func<int, (string Amount, Sprite? Picture, Color Color)> describe = null!;
    int amount, center;

    /// <summary>The edge of a slice has passed the pointer.</summary>
    public event Action? SliceChanged;

    /// <param name="describe">What stands on a slice, by its place in the list.</param>
    public void Build(WheelSettings settings, int amount, Func<int, (string Amount, Sprite? Picture, Color Color)> describe)
    {
        (this.settings, this.amount, this.describe) = (settings, amount, describe);
        view.Clear();
        activeSlices.Clear();
        // A spin that is still under way ends here, without a slice.
        Tween.StopAll(view);
        view.CurrentZ = settings.SliceAngle / 2;
        center = 0;
        UpdateVisibleSlices();
    }

    /// <summary>Turns as far as speed and time say, to where this slice stands under the pointer.</summary>
    public async Task<WheelSlice?> SpinToIndexAsync(int index, CancellationToken token)
    {
        var way = settings.SpinSpeed * settings.SpinDuration * (settings.Direction == WheelSpinDirection.Clockwise ? -1 : 1);
        var (target, round) = (settings.SliceAngle * (index + 0.5f), settings.SliceAngle * amount);
        target += round * MathF.Round((view.CurrentZ + way - target) / round);
        await Tween.Run(view.CurrentZ, target, settings.SpinDuration, Turn, new() { Ease = Ease.OutQuart, Target = view }).End(token);
        return activeSlices.GetValueOrDefault(center);
    }

    void Turn(float angle)
    {
        view.CurrentZ = angle;
        var now = (int)MathF.Floor(angle / settings.SliceAngle);
        if (now == center)
            return;
        center = now;
        UpdateVisibleSlices();
        SliceChanged?.Invoke();
    }

    void UpdateVisibleSlices()
    {
        if (amount == 0)
            return;
        foreach (var (key, slice) in activeSlices.Where(slice => Math.Abs(slice.Key - center) > settings.HalfVisibleSlices).ToArray())
        {
            activeSlices.Remove(key);
            view.Return(slice);
        }

        for (var key = center - settings.HalfVisibleSlices; key <= center + settings.HalfVisibleSlices; key++)
        {
            if (activeSlices.ContainsKey(key))
                continue;
            var (text, picture, color) = describe((key % amount + amount) % amount);
            var slice = activeSlices[key] = view.CreateSlice();
            slice.Setup(settings.SliceAngle * key, settings.SliceAngle / 360, settings.SliceLabelOffset * view.Radius, color);
            slice.SetupReward(text, picture);
        }
    }
}
