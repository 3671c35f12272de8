/*
 * Checks how waiting code returns to the loop. Posted work, awaited tasks and the waits of Wait
 * are resumed by Loop.Step on the thread that runs the loop, so the tests start something, step,
 * and look at what has happened. Forget lets a task run without an awaiter and sends its failure,
 * but not its cancellation, to Failures.
 */
using Xunit;

namespace Engine.Tests;

public class WaitTests : LoopTest
{
    [Fact]
    public void Work_of_other_threads_and_awaited_tasks_come_back_to_the_loop_in_order()
    {
        var loop = Environment.CurrentManagedThreadId;
        var seen = new List<string>();
        var other = new Thread(() =>
        {
            Loop.Post(() => seen.Add($"first {Environment.CurrentManagedThreadId == loop}"));
            Loop.Post(() => seen.Add("second"));
        });
        other.Start();
        // Joining first makes sure that both posts are queued before the step, so their order can
        // be compared.
        other.Join();
        Loop.Step();
        Assert.Equal(["first True", "second"], seen);

        var task = Calculate();
        Loop.StepUntil(() => task.IsCompleted);
        Assert.Equal(loop, task.Result);

        static async Task<int> Calculate()
        {
            await Task.Run(() => Thread.Sleep(5));
            // Task.Run ends on a pool thread; the equal id shows that the rest of the method was
            // brought back to the loop.
            return Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void What_was_awaited_before_a_reset_does_not_go_on_after_it()
    {
        var answer = new TaskCompletionSource();
        var isHeard = false;
        Listen().Forget();
        Loop.Reset();
        // Completes on another thread, so the rest of Listen would have to be posted. Wait holds
        // the test until that is done, otherwise the step could come too early and prove nothing.
        Task.Run(answer.SetResult).Wait();
        Loop.Step();
        Assert.False(isHeard);

        async Task Listen()
        {
            await answer.Task;
            isHeard = true;
        }
    }

    [Fact]
    public void All_waits_for_one_source_go_on_in_the_same_frame_the_first_inside_the_completion()
    {
        // Made without the option for asynchronous continuations, which allows the first listener
        // to run inside SetResult, before 3 is added. The second follows later in the same step.
        var source = new TaskCompletionSource();
        var seen = new List<int>();
        Listen(1).Forget();
        Listen(2).Forget();
        Loop.Post(() =>
        {
            source.SetResult();
            seen.Add(3);
        });
        Loop.Step();
        Assert.Equal([1, 3, 2], seen);

        async Task Listen(int number)
        {
            await source.Task;
            seen.Add(number);
        }
    }

    [Fact]
    public void Game_time_stands_still_while_real_time_goes_on()
    {
        Clock.Scale = 0;
        var (game, real) = (Wait.Seconds(0.1), Wait.RealSeconds(0.1));
        // Clock.Real serves as TimeProvider here, so a plain Task.Delay follows the steps of the
        // loop as well.
        var timer = Task.Delay(TimeSpan.FromSeconds(0.1), Clock.Real);
        for (var i = 0; i < 7; i++)
            Loop.Step();
        Assert.True(real.IsCompleted && timer.IsCompleted);
        Assert.False(game.IsCompleted);
        Clock.Scale = 1;
        Loop.Step(0.11f);
        Loop.Step();
        Assert.True(game.IsCompleted);
    }

    [Fact]
    public void Waits_test_at_once_fail_with_their_condition_and_end_silently_when_cancelled()
    {
        Assert.True(Wait.Until(() => true).IsCompleted);
        // Even a wait of zero seconds does not end within the call, unlike a condition that is
        // already true.
        Assert.False(Wait.Seconds(0).IsCompleted);

        var broken = false;
        var failing = Wait.Until(() => broken ? throw new FormatException() : false);
        // Until tests its condition inside the call, so it may only start to throw afterwards. The
        // task wraps the exception, hence InnerException.
        broken = true;
        Loop.Step();
        Assert.IsType<FormatException>(failing.Exception!.InnerException);

        using var cancel = new CancellationTokenSource();
        Wait.NextFrame(cancel.Token).Forget();
        Fail().Forget();
        cancel.Cancel();
        Loop.Step();
        // The single entry comes from Fail. The cancelled wait was forgotten too but leaves none.
        Assert.Equal("logged", Assert.Single(Failures).Message);

        static async Task Fail()
        {
            await Wait.NextFrame();
            throw new InvalidOperationException("logged");
        }
    }

    [Fact]
    public void A_lock_lets_callers_in_by_turns_and_forgets_who_gave_up()
    {
        var gate = new AsyncLock();
        using var cancel = new CancellationTokenSource();
        var first = gate.Enter();
        var second = gate.Enter(cancel.Token);
        var third = gate.Enter();
        cancel.Cancel();
        first.Result.Dispose();
        // Disposing the same handle again must not throw. The first time already passes the lock
        // on, past the cancelled second caller to the third.
        first.Result.Dispose();
        Assert.True(second.IsCanceled);
        Assert.True(third.IsCompletedSuccessfully);
    }
}
