/*
 * Lets the player choose a date between two limits on three wheels, whose positions count from
 * zero. Create builds them and has Correct run whenever one comes to rest. Correct takes the
 * nearest allowed date from Date and turns the wheels to it.
 */
using System.Globalization;

namespace Game.Platform;

/// <summary>Wheels for month, day and year. They turn back from a day that does not exist or may not be chosen.</summary>
sealed class DateWheels : Component
{
    DateOnly earliest, latest;
    PhoneWheel month = null!, day = null!, year = null!;

    public DateOnly Date
    {
        get
        {
            var (inYear, inMonth) = (earliest.Year + year.Chosen, month.Chosen + 1);
            // DateOnly throws on a day that the month lacks, so the day is cut first: 31 in
            // February 2023 becomes 28.
            var date = new DateOnly(inYear, inMonth, Math.Min(day.Chosen + 1, DateTime.DaysInMonth(inYear, inMonth)));
            return date < earliest ? earliest : date > latest ? latest : date;
        }
    }

    public static DateWheels Create(SceneObject card, DateOnly initial, DateOnly earliest, DateOnly latest)
    {
        var row = new SceneObject("Wheels", card);
        row.Add<LayoutElement>(element => element.PreferredSize = new(-1, PhoneWheel.Height));
        return row.Add<DateWheels>(wheels =>
        {
            (wheels.earliest, wheels.latest) = (earliest, latest);
            wheels.month = PhoneWheel.Create(row, LocalizationService.Culture.DateTimeFormat.AbbreviatedMonthNames.Take(12), initial.Month - 1, 0);
            wheels.day = PhoneWheel.Create(row, Numbers(1, 31), initial.Day - 1, 1);
            // Position 0 is the earliest year, so the initial date must not lie in a year before
            // it.
            wheels.year = PhoneWheel.Create(row, Numbers(earliest.Year, latest.Year), initial.Year - earliest.Year, 2);
            foreach (var wheel in new[] { wheels.month, wheels.day, wheels.year })
                wheel.Rested += wheels.Correct;
        });

        static IEnumerable<string> Numbers(int from, int to) => Enumerable.Range(from, to - from + 1).Select(number => number.ToString(CultureInfo.InvariantCulture));
    }

    void Correct()
    {
        // Read once before anything turns, since Date depends on all three wheels.
        var date = Date;
        month.Turn(date.Month - 1);
        day.Turn(date.Day - 1);
        year.Turn(date.Year - earliest.Year);
    }
}
