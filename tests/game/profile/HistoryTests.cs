/*
 * Opens the profile and scrolls through one whole history while the back end is slow and, for a
 * time, failing. The constructor leaves the profile open with rows in its preview, and the test
 * goes on from there to the full list. The views are looked up in the scene at each use.
 */
using Autofac;
using Game.Tests.Match;
using Xunit;

namespace Game.Tests.Profile;

/// <summary>A player with 60 matches and 25 payments behind him looks through them, with the real practice back end.</summary>
public sealed class HistoryTests : OnlineTest
{
    public HistoryTests()
        : base("google", "robin")
    {
        Assert.True(Answer(Services.Resolve<IPlayerManager>().SetPlayerData()));
        Mediator.Raise(new OpenProfile());
        Until(() => Rows(Preview).Length > 0);
        Pass(1);
    }

    static SceneObject Preview => Scene.FindFirst<HistorySelectorView>()!.Object;

    static HistorySeeMoreView Whole => Scene.FindFirst<HistorySeeMoreView>()!;

    static ScrollView List => Whole.Object.InChildren<ScrollView>()!;

    [Theory]
    [InlineData(0, 60, "/api/games/history")]
    [InlineData(1, 25, "/api/profile/transactions")]
    public void A_whole_history_scrolls_to_its_end_and_back_on_the_worst_of_lines(int tab, int count, string path)
    {
        TestInput.Tap(Preview.InChildren<Tabs>()!.All[tab].Button);
        Pass(2);
        Switch(new { latencyMs = 300 });
        TestInput.Tap(Preview.AllInChildren<Button>()[^1]);
        Until(() => Whole.IsOpen);
        Pass(2);

        Switch(new { faults = new[] { new { on = "GET " + path, status = 503 } } });
        // A vertical position of 0 is the end of the list and 1 its top, so this asks for more
        // while each request gets a 503.
        List.Position = default;
        Pass(25);
        Assert.NotEmpty(Rows(Whole.Object));

        Switch(new { faults = Array.Empty<object>() });
        Until(() =>
        {
            // The player pulls at the end until nothing more comes.
            List.Position = new(0, 0.01f);
            List.Position = default;
            // The content is higher than all records together only when the last page has arrived.
            return List.Content.Rect.Height > count * HistoryRows.ItemHeight;
        }, 120);

        var seen = new List<object>();
        // The bound of 1.01 and the Min below absorb the rounding of repeated additions of 0.05,
        // so that the top itself is visited.
        for (var place = 0f; place < 1.01f; place += 0.05f)
        {
            List.Position = new(0, Math.Min(place, 1));
            Pass(0.05);
            seen.AddRange(Rows(Whole.Object).Select(row => row.Record!).Except(seen));
            // Far fewer rows than records exist at any place, so rows have to be reused while
            // scrolling.
            Assert.InRange(Rows(Whole.Object).Length, 4, 18);
        }

        Assert.Equal(count, seen.Count);
        Assert.Equal(Rows(Preview)[0].Record, Rows(Whole.Object).MaxBy(row => row.Transform.AnchoredPosition.Y)!.Record);
    }

    static AHistoryItem[] Rows(SceneObject place) => [.. place.AllInChildren<AHistoryItem>().Where(row => row.Object.IsActiveInScene)];
}
