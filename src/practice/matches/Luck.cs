using System.Text.Json;
using Practice.Control;
using Practice.Machines;

namespace Practice.Matches;

/// <summary>What balls are worth, and what comes of a grab where a tester decides instead of the machine.</summary>
public sealed class Luck(SwitchBoard switches)
{
    int turn;

    public static int Points(BallColor ball) => ball switch
    {
        BallColor.Green => 1,
        BallColor.Yellow => 2,
        BallColor.Blue => 3,
        BallColor.Red => 5,
        _ => 9,
    };

    /// <summary>What falls into the chute is what counts.</summary>
    public bool IsLeftToMachine => switches.Current.GrabSuccess.ValueKind is not (JsonValueKind.Number or JsonValueKind.Array);

    /// <summary>The better the ball, the rarer.</summary>
    public BallColor AnyBall() => (BallColor)Math.Min(Random.Shared.Next(5), Random.Shared.Next(5));

    public BallColor? Decide(BallColor? caught)
    {
        var wish = switches.Current.GrabSuccess;
        return wish.ValueKind switch
        {
            JsonValueKind.Number => Random.Shared.NextDouble() < wish.GetDouble() ? caught ?? AnyBall() : null,
            JsonValueKind.Array when wish.GetArrayLength() > 0 => wish[turn++ % wish.GetArrayLength()].Deserialize<BallColor?>(Json.Options),
            _ => caught,
        };
    }
}
