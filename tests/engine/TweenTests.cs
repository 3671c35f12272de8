/*
 * Checks how tweens run, loop, stop and fail, alone and in sequences. A tween hands its values to
 * a callback, and the tests move time on with Loop.Step, mostly by given lengths, to compare the
 * value with one worked out by hand. They use linear easing for that, so half the time means half
 * the way. Completed tells of a regular finish, while Ended also follows a stop.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class TweenTests : LoopTest
{
    [Fact]
    public void A_tween_without_length_is_over_before_the_call_returns()
    {
        var order = new List<string>();
        var tween = Tween.Run(0, 5, 0, v => order.Add($"{v}"), new TweenOptions { Completed = () => order.Add("completed"), Ended = () => order.Add("ended") });
        // With a length of zero the start value is skipped: the target comes once, then both
        // callbacks in this order, all inside Run.
        Assert.Equal(["5", "completed", "ended"], order);
        Assert.False(tween.IsRunning);
        Assert.True(tween.End().IsCompleted);
    }

    [Fact]
    public void A_stopped_tween_stays_ends_its_wait_and_does_not_complete()
    {
        var (value, completed, ended) = (0f, false, false);
        var tween = Tween.Run(0, 1, 1, v => value = v, new TweenOptions { Ease = Ease.Linear, Completed = () => completed = true, Ended = () => ended = true });
        var wait = tween.End();
        Loop.Step(0.25f);
        tween.Stop();
        Loop.Step(0.25f);
        Assert.Equal(0.25f, value, 4);
        // Stopping is no failure for those who wait: the task succeeds, and the missing Completed
        // alone shows the early end.
        Assert.True(wait.IsCompletedSuccessfully && ended && !completed);
    }

    [Fact]
    public void The_token_of_a_wait_stops_the_tween_and_cancels_the_wait()
    {
        using var cancel = new CancellationTokenSource();
        var tween = Tween.Run(0, 1, 1, _ => { });
        var wait = tween.End(cancel.Token);
        cancel.Cancel();
        Assert.False(tween.IsRunning);
        // The tween stops within Cancel, but the wait may need a step before it reports being
        // cancelled.
        Loop.StepUntil(() => wait.IsCompleted);
        Assert.True(wait.IsCanceled);
    }

    [Fact]
    public void The_start_value_is_read_after_the_delay()
    {
        var item = new SceneObject("item");
        Scene.Add(item);
        item.Transform.MoveTo(new Vector2(10, 0), 1, new TweenOptions { Delay = 0.5f, Ease = Ease.Linear });
        // Moved during the delay, the item starts from 4, and half of the way to 10 is 7. Had the
        // start been read at the call, it would be 5.
        item.Transform.AnchoredPosition = new Vector2(4, 0);
        Loop.Step(0.5f);
        Loop.Step(0.5f);
        Assert.Equal(7, item.Transform.AnchoredPosition.X, 3);
    }

    [Theory]
    [InlineData(LoopKind.Restart, 0.5f)]
    [InlineData(LoopKind.BackAndForth, 0.5f)]
    [InlineData(LoopKind.AddUp, 1.5f)]
    public void Loops_go_round_in_three_ways(LoopKind kind, float expected)
    {
        var value = 0f;
        var tween = Tween.Run(0, 1, 1, v => value = v, new TweenOptions { Loops = -1, LoopKind = kind, Ease = Ease.Linear });
        // Half way through the second round: Restart is at 0.5 again, BackAndForth is on its way
        // down from 1, and AddUp has 1 from the first round plus 0.5.
        Loop.Step(1.5f);
        Assert.Equal(expected, value, 4);
        Assert.True(tween.IsRunning);
    }

    [Fact]
    public void Counting_gives_each_number_once_and_ends_with_the_last()
    {
        var seen = new List<int>();
        Tween.Count(0, 3, 1, seen.Add, new TweenOptions { Ease = Ease.Linear });
        // Twenty steps cover 1.2 seconds. A step moves the count by just 0.18, so many frames
        // share a number, which must be reported once.
        for (var i = 0; i < 20; i++)
            Loop.Step(0.06f);
        Assert.Equal([0, 1, 2, 3], seen);
        // Start and end are equal and there is no length, yet the last number is still reported.
        Tween.Count(7, 7, 0, seen.Add);
        Assert.Equal(7, seen[^1]);
    }

    [Fact]
    public void A_sequence_adds_up_exactly_and_makes_each_step_when_its_turn_comes()
    {
        var (a, b, inserted, ended) = (0f, 0f, 0.0, 0.0);
        Tween.Sequence(s => s
            .Append(() => Tween.Run(0, 1, 0.35f, v => a = v, new TweenOptions { Ease = Ease.Linear }))
            .Wait(0.1f)
            .Append(() => Tween.Run(a, 2, 0.55f, v => b = v, new TweenOptions { Ease = Ease.Linear }))
            .Insert(0.5f, () => Tween.After(0, () => inserted = Clock.GameNow)),
            new TweenOptions { Completed = () => ended = Clock.GameNow });
        Loop.Step(0.725f);
        // The second tween starts at 0.35 + 0.1 = 0.45. A single step to 0.725 leaves it 0.275 of
        // its 0.55 seconds, so half the way from 1 to 2. Time left over from one part must carry
        // into the next.
        Assert.Equal((1, 1.5f), (a, MathF.Round(b, 4)));
        Loop.Step(0.276f);
        // The parts add up to 1.0, and the inserted one adds nothing. Completion is seen in the
        // frame at 0.725 + 0.276 = 1.001.
        Assert.Equal(1.001, ended, 3);
        Assert.True(inserted > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_failing_step_ends_the_tween_and_is_logged_once(bool inSequence)
    {
        var tween = inSequence
            ? Tween.Sequence(s => s.Wait(0.01f).Call(() => throw new FormatException()), new TweenOptions { Loops = -1 })
            : Tween.Run(0, 1, 1, _ => throw new FormatException());
        Loop.Step();
        // A second step would log another failure if the tween, or the endless loop of the
        // sequence, were still going.
        Loop.Step();
        Assert.False(tween.IsRunning);
        Assert.Single(Failures);
    }

    [Fact]
    public void A_way_through_places_meets_them_all_at_an_even_speed()
    {
        var item = new SceneObject("item");
        Scene.Add(item);
        item.Transform.PathTo([new(0, 0), new(300, 200), new(400, 900)], 1, new TweenOptions { Ease = Ease.Linear });
        var seen = new List<Vector2>();
        for (var i = 0; i < 100; i++)
        {
            Loop.Step(0.01f);
            seen.Add(new Vector2(item.Transform.Position.X, item.Transform.Position.Y));
        }

        Assert.True(Vector2.Distance(new Vector2(400, 900), seen[^1]) < 0.01f);
        // The straight legs measure about 361 and 707, so a step covers roughly 10.7 or somewhat
        // more. The nearest sample can miss the middle place by half of that, hence 6.
        Assert.True(seen.Min(place => Vector2.Distance(place, new Vector2(300, 200))) < 6);
        var steps = seen.Zip(seen.Skip(1), Vector2.Distance).ToArray();
        // Giving both legs the same time would make steps of about 7 and 14, far outside the five
        // percent allowed.
        Assert.InRange(steps.Min(), steps.Max() * 0.95f, steps.Max());
    }
}
