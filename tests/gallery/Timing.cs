using System.Diagnostics;
using System.Numerics;
using Engine;

/// <summary>Measures whole frames of the home screen in a window of 540 x 1080: while everything moves, and at rest.</summary>
static class Timing
{
    const int WarmUp = 120, Frames = 600;

    /// <summary>At most this much, in milliseconds, while everything moves.</summary>
    const double MostMedian = 8, MostAt95 = 14;

    public static int Run()
    {
        Application.ScreenSize = new Vector2(540, 1080);
        Page.Show("home", Home.Build);
        for (var i = 0; i < WarmUp; i++) Loop.Step();
        var moving = Measure(i =>
        {
            // As a finger would: cards from side to side, smaller the further away; the amount counting, the bar filling.
            var shift = MathF.Sin(i * 0.05f) * 800;
            Home.Cards.AnchoredPosition = new Vector2(shift, 0);
            foreach (var card in Home.Cards.Children)
            {
                var scale = 1 - 0.08f * Math.Min(1, MathF.Abs(card.AnchoredPosition.X - 540 + shift) / 848);
                card.LocalScale = new Vector3(scale, scale, 1);
            }

            Home.Head.Cash.Amount.Text = $"${100 + i * 0.37f:0.00}";
            Home.Head.Level.Value = i % 100 / 100f;
        });
        Home.Cards.AnchoredPosition = Vector2.Zero;
        for (var i = 0; i < WarmUp; i++) Loop.Step();
        var still = Measure(_ => { });
        Console.WriteLine($"moving: median {At(moving, 0.5):0.0} ms, 95th percentile {At(moving, 0.95):0.0} ms");
        Console.WriteLine($"still:  {still.Average():0.000} ms a frame, {still.Average() * 60 / 10:0.0}% of a core at 60 frames a second");
        return At(moving, 0.5) <= MostMedian && At(moving, 0.95) <= MostAt95 ? 0 : 1;
    }

    static double[] Measure(Action<int> move)
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            move(i);
            var started = Stopwatch.GetTimestamp();
            Loop.Step();
            times[i] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        }

        Array.Sort(times);
        return times;
    }

    static double At(double[] sorted, double share) => sorted[(int)(sorted.Length * share)];
}
