/*
 * Opens a half wheel with as many slices as are typed, from 0 to 12; other numbers and text that
 * is no whole number do nothing.
 */
using System.Globalization;

namespace Game.Tools;

sealed class HalfWheelPage : IDebugPage
{
    const int MostSlices = 12;

    public string Title => "Half wheel";

    public void Build(DebugPageView view) => view.AddInput($"Slices, up to {MostSlices}", "10", text =>
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var amount) && amount is >= 0 and <= MostSlices)
            Mediator.Raise(new OpenHalfWheel(PushMode.InFront, new() { SliceLabelOffset = 0.85f }, amount));
    }, "Open");
}
