/*
 * Opens one gallery page after another, moves each with simulated input and times 600 frames of
 * it. Measure hands the frame number to a mover, times the loop step that follows and returns the
 * times sorted, which Report relies on when it prints them and holds them against the limits.
 * Loop.Reset clears the loop before the next page is shown. The positions of the input assume the
 * screen size that Run sets first. Run returns 0 if all reports keep the limits and 1 otherwise;
 * the time at rest is printed but not judged.
 */
using System.Diagnostics;

/// <summary>Measures whole frames in a window of 540 x 1080: the home screen with twenty games, used and at rest, the trophy road, the shop with its offers, and ink over a match.</summary>
static class Timing
{
    /// <summary>
    /// At 60 frames a second, 600 frames are ten seconds and the warm-up is four. A swipe and its
    /// settling take 40 frames, which makes 15 rounds in one measurement.
    /// </summary>
    const int Games = 20, WarmUp = 240, Frames = 600, SwipeFrames = 20, SettleFrames = 20;

    /// <summary>At most this much, in milliseconds, while everything moves.</summary>
    const double MostMedian = 8, MostAt95 = 14;

    public static int Run()
    {
        Application.ScreenSize = new Vector2(540, 1080);
        Page.Show("home", page => HomeScreen.Arena(page, ArenaLayout.Card, Games));
        // These steps are not timed, so the opening of the page stays out of the numbers. The
        // trophy road and the shop go without them, because there the opening is part of what is
        // measured.
        for (var i = 0; i < WarmUp; i++)
            Loop.Step();
        var swiping = Measure(frame => Swipe(frame, 540));
        // Lets the last swipe come to rest before the quiet frames are timed.
        for (var i = 0; i < WarmUp; i++)
            Loop.Step();
        var still = Measure(_ => { });
        // The plate slides for a third of a second, while all cards give way to others.
        var switching = Measure(i =>
        {
            // Press and release fall on neighbouring frames, once in 20 frames, which gives 30
            // changes of tab.
            if (i % SettleFrames == 0)
                TestInput.Press(Tab(i / SettleFrames));
            if (i % SettleFrames == 1)
                TestInput.Release();
        });

        Loop.Reset();
        Page.Show("grid", page => HomeScreen.Arena(page, ArenaLayout.Grid, Games));
        for (var i = 0; i < WarmUp; i++)
            Loop.Step();
        // Scrolls 300 frames one way and 300 back.
        var grid = Measure(frame => TestInput.Wheel(new(270, 400), new(0, frame < Frames / 2 ? -0.1f : 0.1f)));

        Loop.Reset();
        Page.Show("journey", Journey.Running);
        var road = Measure(SwipeRoad);

        Loop.Reset();
        Page.Show("offers", Offers.SixBubbles);
        for (var i = 0; i < WarmUp; i++)
            Loop.Step();
        var bubbles = Measure(frame => Swipe(frame, 910));

        Loop.Reset();
        Page.Show("shop", Shop.Campaigns);
        var shop = Measure(SwipeShop);

        Loop.Reset();
        Page.Show("ink", Machine.EndlessInk);
        for (var i = 0; i < WarmUp; i++)
            Loop.Step();
        // Pressed once and not released while Rub moves the pointer, so all the circles are one
        // long stroke.
        TestInput.Press(new Vector2(270, 540));
        var rubbing = Measure(Rub);

        Loop.Reset();
        Page.Show("matches", Profile.ManyMatches);
        for (var i = 0; i < WarmUp; i++)
            Loop.Step();
        var matches = Measure(frame => TestInput.Wheel(new(270, 400), new(0, frame < Frames / 2 ? -0.5f : 0.5f)));

        // The single & calls each Report even after one has failed, so all lines are printed; &&
        // would stop at the first slow one.
        var isFast = Report("swiping cards", swiping) & Report("changing tabs", switching) & Report("small cards scroll under a soft edge", grid) & Report("the trophy road opens, runs and scrolls", road)
            & Report("swiping six offers", bubbles) & Report("the shop opens and scrolls", shop) & Report("rubbing ink off a live match", rubbing) & Report("400 matches scroll", matches);
        // Milliseconds a frame times 60 are milliseconds a second, and a tenth of that is the
        // share in percent: 0.5 ms gives 30 ms of 1000, so 3.0%.
        Console.WriteLine($"at rest: {still.Average():0.000} ms a frame, {still.Average() * 60 / 10:0.0}% of a core at 60 frames a second");
        return isFast ? 0 : 1;
    }

    // To and fro, each time with the finger and then by itself, while the balance counts.
    static void Swipe(int frame, float height)
    {
        // Frame 85 gives round 2 and place 5, in the middle of a swipe.
        var (round, at) = Math.DivRem(frame, SwipeFrames + SettleFrames);
        // Ten rounds go to the left, from x = 420 down to 135, and the remaining five to the
        // right.
        var direction = round / 10 % 2 == 0 ? -1 : 1;
        var from = new Vector2(270 - 150 * direction, height);
        if (at == 0)
            TestInput.Press(from);
        else if (at < SwipeFrames)
            TestInput.Move(from + new Vector2(300f * direction * at / SwipeFrames, 0));
        else if (at == SwipeFrames)
            TestInput.Release();
        // A new text in each frame makes the label work all the time: frame 10 shows 103.70.
        Scene.FindFirst<Marquee>()!.Cash.Amount.Text = $"${100 + frame * 0.37f:0.00}";
    }

    // It opens twice, and runs until the eighth second.
    static void SwipeRoad(int frame)
    {
        if (frame >= 480)
            TestInput.Wheel(new(270, 400), new(0, frame / 30 % 2 == 0 ? 0.5f : -0.5f));
    }

    static void SwipeShop(int frame)
    {
        // The first 60 frames belong to the opening. The direction then turns at frame 120 and
        // after each 120 more.
        if (frame >= 60)
            TestInput.Wheel(new(270, 400), new(0, frame / 120 % 2 == 0 ? -0.5f : 0.5f));
    }

    // In circles, while the camera sends thirty pictures a second.
    static void Rub(int frame)
    {
        // One turn takes about 42 frames; x stays between 70 and 470, y between 290 and 790.
        var (sin, cos) = MathF.SinCos(frame * 0.15f);
        TestInput.Move(new Vector2(270 + 200 * cos, 540 + 250 * sin));
        if (frame % 2 == 0)
            Machine.FilmOn();
    }

    /// <summary>
    /// Turn 0 gives the second tab and turn 1 the first, so neighbouring turns never press the same
    /// one.
    /// </summary>
    static Component Tab(int turn) => Scene.FindFirst<Tabs>()!.All[(turn + 1) % 2].Button;

    /// <summary>
    /// Needs sorted times, as the last one is taken for the longest. That one is printed only; the
    /// median and the 95th percentile decide.
    /// </summary>
    static bool Report(string what, double[] times)
    {
        Console.WriteLine($"{what}: median {At(times, 0.5):0.0} ms, 95th percentile {At(times, 0.95):0.0} ms, longest {times[^1]:0.0} ms");
        return At(times, 0.5) <= MostMedian && At(times, 0.95) <= MostAt95;
    }

    static double[] Measure(Action<int> move)
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            // The move runs before the clock starts, so only the loop step is counted.
            move(i);
            var started = Stopwatch.GetTimestamp();
            Loop.Step();
            times[i] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        }

        Array.Sort(times);
        return times;
    }

    /// <summary>
    /// The share must be below 1, or the index leaves the array. With 600 times, 0.5 reads index
    /// 300 and 0.95 reads 570.
    /// </summary>
    static double At(double[] sorted, double share) => sorted[(int)(sorted.Length * share)];
}
