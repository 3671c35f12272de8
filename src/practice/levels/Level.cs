namespace Practice.Levels;

/// <summary>Where a number of points puts a player. Each level takes a hundred points more than the one before.</summary>
public sealed record Level(int Number, int Xp, int XpToNextLevel)
{
    public const int Top = 30;

    /// <summary>From here on boosters can be had and used.</summary>
    public const int Boosters = 2;

    /// <summary>One medal for three levels.</summary>
    public string Medal => $"medal-{(Number + 2) / 3}";

    public static Level At(int points)
    {
        var number = 1;
        while (number < Top && points >= StartOf(number + 1))
        {
            number++;
        }

        return new Level(number, points - StartOf(number), number == Top ? 0 : 100 * number);
    }

    /// <summary>All the points it takes to reach a level.</summary>
    public static int StartOf(int number) => 50 * number * (number - 1);
}
