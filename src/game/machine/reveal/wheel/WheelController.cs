/*
 * Lays out equal slices and turns the wheel until a chosen one stops at the top; Build must run
 * before SpinToIndexAsync. Slices are laid clockwise while a growing CurrentZ turns against the
 * clock, so slice i is under the pointer while CurrentZ, less its whole rounds, lies between i and
 * i + 1 slice angles.
 */
namespace Game.GameFlow.Wheel;

/// <summary>Puts slices on a wheel and turns it until one of them stands under the pointer.</summary>
public sealed class WheelController(WheelView view, WheelSettings settings)
{
    WheelSlice[] slices = [];

    /// <summary>The edge of a slice has passed the pointer.</summary>
    public event Action? Ticked;

    float SliceAngle => 360f / slices.Length;

    public IReadOnlyList<WheelSlice> Build(int count, Color one, Color other)
    {
        view.Clear();
        slices = [.. Enumerable.Range(0, count).Select(_ => view.CreateSlice())];
        foreach (var (i, slice) in slices.Index())
            slice.Setup(SliceAngle * i, 1f / count, settings.SliceLabelOffset * view.Radius, i % 2 == 0 ? one : other);
        return slices;
    }

    public async Task<WheelSlice> SpinToIndexAsync(int index, CancellationToken token)
    {
        if (slices.Length == 0)
            throw new InvalidOperationException("Call Build() first.");
        var against = settings.Direction == WheelSpinDirection.Clockwise ? 1 : -1;
        await Turn(view.CurrentZ + against * settings.WarmupDegrees, settings.WarmupDuration, Ease.OutQuad, token);

        var middle = SliceAngle * (index + 0.5f);
        // Takes the whole rounds that come nearest to speed times duration. With 8 slices, index 0
        // and the default settings, the warm-up from 0 ends at 20; (20 - 1440 - 22.5) / 360 rounds
        // to -4, and the wheel heads for 22.5 - 1440.
        var rounds = MathF.Round((view.CurrentZ - against * settings.SpinSpeed * settings.SpinDuration - middle) / 360);
        // With 8 slices this is at most 0.45 * 45 = 20.25 degrees to either side, less than the
        // half slice of 22.5, so the wheel still stops on the chosen one.
        var aside = SliceAngle * settings.EndingOffsetRandomizer * (Random.Shared.NextSingle() * 2 - 1);
        await Turn(middle + 360 * rounds + aside, settings.SpinDuration, Ease.OutQuart, token);
        return slices[index];
    }

    Task Turn(float to, float seconds, Ease ease, CancellationToken token)
    {
        var passed = Passed();
        return Tween.Run(view.CurrentZ, to, seconds, z =>
        {
            view.CurrentZ = z;
            if (Passed() == passed)
                return;
            passed = Passed();
            Ticked?.Invoke();
        }, new() { Ease = ease, Owner = view }).End(token);
    }

    /// <summary>
    /// Floor matters below zero: a plain cast would take both -0.5 and 0.5 to 0 and miss the edge
    /// between them.
    /// </summary>
    int Passed() => (int)MathF.Floor(view.CurrentZ / SliceAngle);
}
