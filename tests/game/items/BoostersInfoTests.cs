/*
 * Follows the list that IBoostersInfoService keeps through log-in, a late answer, a failed refresh
 * and a change of player. The back end's answers are scripted, and events raised through the
 * Mediator tell the service what has happened.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Items;

public class BoostersInfoTests : AppTest
{
    const string Call = "GET /api/player/items";

    IBoostersInfoService Boosters => Services.Resolve<IBoostersInfoService>();

    [Fact]
    public void What_is_known_stays_when_the_back_end_fails_and_goes_with_the_player()
    {
        var answer = App.BackEnd.Hangs(Call);
        Mediator.Raise(new UserLoggedIn());
        var asked = Boosters.GetAsync();
        Run(0.1f);
        // While the first answer is out, the caller waits instead of getting an empty list.
        Assert.False(asked.IsCompleted);
        answer.SetResult(new { items = new[] { SampleBackEnd.Item("FREEZE", "Freeze", "Ice", "freeze", 1) }, total = 1 });
        Loop.StepUntil(() => asked.IsCompleted);
        Assert.Equal(["Freeze"], Names(asked));

        App.BackEnd.Refuses(Call, ApplicationErrorType.Unknown);
        Mediator.Raise(new InventoryUpdated());
        Run(0.1f);
        // Names demands a finished task, so the old list must be there at once.
        Assert.Equal(["Freeze"], Names(Boosters.GetAsync()));

        Mediator.Raise(new UserLoggedOut());
        App.BackEnd.Inventory(SampleBackEnd.Item("INK_SPLASH", "Ink", "Ink", "ink", 1));
        var next = Boosters.GetAsync();
        Run(0.1f);
        Assert.Equal(["Ink"], Names(next));
    }

    static IEnumerable<string?> Names(Task<IReadOnlyList<BoosterInfoModel>> boosters)
    {
        // Checked first because Result would block the thread that turns the loop if the task were
        // pending.
        Assert.True(boosters.IsCompletedSuccessfully);
        return boosters.Result.Select(booster => booster.Name);
    }
}
