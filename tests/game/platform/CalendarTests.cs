/*
 * Turns one wheel of the calendar dialog and checks that all three settle on a day within the
 * limits, which OK then returns. PhoneDialog is reset afterwards, as it is shared between tests.
 */
using System.Globalization;
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Platform;

public sealed class CalendarTests : UiTest
{
    static readonly DateOnly Earliest = new(1900, 3, 10), Latest = new(2020, 6, 15);

    [Theory]
    [InlineData("2000-01-31", 0, 1, "2000-02-29")]
    [InlineData("2019-12-24", 2, 120, "2020-06-15")]
    [InlineData("1950-01-01", 2, 0, "1900-03-10")]
    [InlineData("1950-01-01", 1, 8, "1950-01-09")]
    public void The_wheels_keep_to_days_that_can_be_chosen(string initial, int wheel, int line, string chosen)
    {
        var picking = NativeCalendarBridge.PickAsync(DateOnly.Parse(initial, CultureInfo.InvariantCulture), Earliest, Latest, CancellationToken.None);
        Run(0.2f);
        var wheels = Scene.FindObject("Wheels")!.AllInChildren<ScrollView>();
        int[] lines = [12, 31, 121];
        wheels[wheel].Position = new(0, 1 - line / (lines[wheel] - 1f));
        Run(1);
        var date = DateOnly.Parse(chosen, CultureInfo.InvariantCulture);
        Assert.Equal([date.Month - 1, date.Day - 1, date.Year - Earliest.Year], wheels.Select((one, i) => (int)MathF.Round((1 - one.Position.Y) * (lines[i] - 1))));
        TestInput.Tap(Scene.FindObject("OK")!.Get<Button>()!);
        Assert.Equal(date, picking.Result);
    }

    public override void Dispose()
    {
        base.Dispose();
        PhoneDialog.Reset();
        GC.SuppressFinalize(this);
    }
}
